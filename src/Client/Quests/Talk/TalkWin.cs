using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A speaker and a line at the foot of the screen: a dialogue that the server leads through, or a single remark.</summary>
public sealed class TalkWin : BaseUI, IServerWindow, IResumable
{
    private const string Adjutant = "npc0";
    private const int SecondsPerLine = 7;

    [Child("AnchorBottomLeft/talkNpc")] private readonly Sprite talkNpc = null!;
    [Child("AnchorBottomRight/talkInfo")] private readonly Label talkInfo = null!;
    [Child("AnchorBottomRight/nameLab")] private readonly Label nameLab = null!;
    [Child("AnchorCenter/clickBox")] private readonly TouchArea clickBox = null!;

    private bool _isLockClick;
    private int _taskId;
    private double turnedAt = double.NegativeInfinity;

    private static string AdjutantName => Game.WordsOf("@Wenna Holt");

    public static TalkWin? Instance => Windows.Find<TalkWin>();

    /// <summary>A numbered text, which may name its speaker: "portrait|line".</summary>
    public void initData(int keyId)
    {
        var text = language_config.Find(keyId)?.Info ?? "";
        if (text.Length == 0)
        {
            Log.WarnOnce($"miss:{keyId}");
        }

        var parts = text.Split('|');
        var hasSpeaker = parts.Length == 2;
        Show(hasSpeaker ? parts[0] : Adjutant, parts.Length <= 2 ? parts[^1] : "", hasSpeaker ? "" : AdjutantName);
    }

    public void initData(string str) => Show(AppKey.IsJapanese ? "npc0_1" : AppKey.IsInternational ? "npc13" : Adjutant, str, AdjutantName);

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_story_lib_now_new_guide reply:
                ShowLine(reply);
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    /// <summary>A click that comes just when a line has turned by itself was meant for the one before.</summary>
    public override void clickCloseWin(Node go)
    {
        if (!Stage.Input.IsNew(turnedAt))
        {
            base.clickCloseWin(go);
        }
    }

    /// <summary>Goes on to the next line; only after the last does the box close.</summary>
    public override void closeWin()
    {
        if (Common.talkStep < 1)
        {
            End();
        }
        else if (!_isLockClick)
        {
            AskForLine();
        }
    }

    /// <summary>After a reconnection: the line that was asked for may have been lost with the connection.</summary>
    public void Resume()
    {
        if (_isLockClick)
        {
            AskForLine();
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        clickBox.Click = clickCloseWin;
    }

    protected override void OnStart()
    {
        base.OnStart();
        ShowChatOfBattle(false);
        if (Common.talkStep >= 1)
        {
            talkNpc.Node.Active = false;
            AskForLine();
        }
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        ShowChatOfBattle(true);
    }

    /// <summary>Its line would show on both sides of the speaker's head.</summary>
    private static void ShowChatOfBattle(bool isShown) =>
        Battle.Instance?.Node.Find("BattleWin/BottomLeft/chatBt")?.Alpha = isShown ? 1 : 0;

    private void AskForLine()
    {
        _isLockClick = true;
        Net.send(new send_story_lib_now_new_guide
        {
            battle_id = Common.battleId, step = Common.talkStep, step_sort = Common.talkStepSortId,
        });
    }

    private void ShowLine(recv_story_lib_now_new_guide reply)
    {
        _isLockClick = false;
        Common.talkStep = reply.next_step;
        if (reply is { next_step: 0, task_id: > 0 })
        {
            _taskId = reply.task_id;
        }

        var line = story_config.Before(reply.step_sort, reply.next_step);
        Show(line?.Pic ?? Adjutant, line?.StoryInfo ?? "", line?.Name ?? "");
        if (Battle.Instance is { IsShown: true } battle)
        {
            battle.chooseRig(reply.army_id);
        }

        if (!IsPending(closeTimer))
        {
            turnedAt = Stage.Clock.Now;
        }

        Cancel(closeTimer);
        Later(SecondsPerLine, closeTimer);
    }

    private void Show(string portrait, string line, string speaker)
    {
        talkNpc.Node.Active = true;
        talkNpc.PictureName = portrait;
        talkInfo.Text = line;
        nameLab.Text = speaker;
    }

    private void closeTimer() => closeAlone();

    private void End()
    {
        Cancel(closeTimer);
        base.closeWin();
        if (_taskId > 0)
        {
            IncClass.findTaskMapRes(_taskId);
        }

        Battle.Instance?.cancelAllTalk();
        if (Common.userVo.new_step > 0)
        {
            IncClass.openNewGuideWin();
        }
    }
}
