/*
 * Read notes the name on the document and keeps line numbers, from which At and Error later tell
 * where an element stands.
 */
using System.Xml;
using System.Xml.Linq;

namespace Voidrim.Engine.Markup;

/// <summary>XML that knows where it stands.</summary>
internal static class XmlFile
{
    public static XElement Read(string name, Stream content)
    {
        try
        {
            var document = XDocument.Load(content, LoadOptions.SetLineInfo);
            document.AddAnnotation(name);
            return document.Root!;
        }
        catch (XmlException error)
        {
            throw new LayoutException($"{name}:{error.LineNumber}: {error.Message}");
        }
    }

    /// <summary>File and line.</summary>
    public static string At(this XObject place) => $"{place.Document!.Annotation<string>()}:{((IXmlLineInfo)place).LineNumber}";

    /// <summary>
    /// Only makes the exception; the caller throws it, as after a ?? in Learn.
    /// </summary>
    public static LayoutException Error(this XObject place, string message) => new($"{place.At()}: {message}");
}
