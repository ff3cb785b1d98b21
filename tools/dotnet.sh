# Sourced by the commands in the root folder, before they call dotnet.
export DOTNET_NOLOGO=1 DOTNET_CLI_TELEMETRY_OPTOUT=1

if ! command -v dotnet >/dev/null; then
  echo "This needs the .NET 10 SDK, and there is no dotnet here." >&2
  exit 1
fi

# The compiler wants the system's tables of languages, but can do without.
compgen -G '/usr/lib*/*/libicuuc.so.*' >/dev/null || compgen -G '/usr/lib*/libicuuc.so.*' >/dev/null || export DOTNET_SYSTEM_GLOBALIZATION_INVARIANT=1
