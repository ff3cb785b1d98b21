/*
 * Holds fixed texts in six languages, grouped by the occasion on which they are said. A Phrase
 * gives its text for a language code through In, and Phrasebook.Find goes the other way: it tries
 * each phrase in each of the Languages until one equals the given text, and returns null if none
 * does. The comparison covers the whole text and minds upper and lower case, so a phrase with
 * anything added to it is not recognised. Find names its groups one by one, so a new group must be
 * added there too; the two support answers are not among them.
 */
namespace Voidrim.LocalServer;

/// <summary>Something that the world itself says, in all languages of the game.</summary>
internal sealed record Phrase(string En, string Cn, string Tc, string Jp, string Kr, string Ru)
{
    /// <summary>
    /// The codes that Find tries, one for each text of a phrase. A further language needs a
    /// parameter in the record, an arm in In and a code here. Without the arm In would answer in
    /// English, and without the code Find would not recognise texts in that language.
    /// </summary>
    public static readonly string[] Languages = ["en", "cn", "tc", "jp", "kr", "ru"];

    /// <summary>
    /// Never fails for an unknown code: "en", "fr" and even "KR" in capitals all end in the last
    /// arm and give English. "ch" is a second code for the same text as "cn", so Languages can do
    /// without it.
    /// </summary>
    public string In(string language) => language switch { "cn" or "ch" => Cn, "tc" => Tc, "jp" => Jp, "kr" => Kr, "ru" => Ru, _ => En };
}

/// <summary>All that the other commanders and the support have to say.</summary>
internal static class Phrasebook
{
    /// <summary>Followed by the place of the speaker's city.</summary>
    public static readonly Phrase Invitation = new(
        "This is my corner of the sky. Come in peace.", "这是我的地盘，和平来访者欢迎。", "這是我的地盤，和平來訪者歡迎。",
        "ここが私の拠点です。平和な訪問は歓迎します。", "여기가 제 구역이에요. 평화로운 방문은 환영합니다.", "Вот мой уголок неба. Приходите с миром.");

    /// <summary>
    /// Invitation must be declared above this array. Static fields are filled in the order in which
    /// they are written, so further down it would still be null here and Find would fail on it. The
    /// array holds the same object, not a copy, so a change to its wording applies in both places.
    /// </summary>
    public static readonly Phrase[] Chatter =
    [
        new("Hello, galaxy. Anybody awake?", "银河的各位好，有人在吗？", "銀河的各位好，有人在嗎？", "銀河のみなさん、誰か起きてますか？", "안녕하세요, 은하계. 깨어 있는 분?",
            "Привет, галактика. Кто-нибудь не спит?"),
        new("Out of metal again. It is always the metal.", "金属又不够了，永远都缺金属。", "金屬又不夠了，永遠都缺金屬。", "また金属切れ。足りないのはいつも金属。",
            "또 금속이 떨어졌네요. 늘 금속이 문제야.", "Опять кончился металл. Вечно этот металл."),
        new("Scout first, attack later. I learned that the expensive way.", "先侦察再进攻，这是我花大价钱学到的。", "先偵察再進攻，這是我花大錢學到的。",
            "攻撃の前にまず偵察。高い授業料でした。", "공격 전에 정찰부터. 비싸게 배운 교훈입니다.", "Сначала разведка, потом атака. Дорогой был урок."),
        Invitation,
        new("Who keeps emptying my favourite field?", "是谁老把我最喜欢的矿区采光？", "是誰老把我最喜歡的礦區採光？", "お気に入りの採掘場を空にしているのは誰？", "제 단골 채굴지를 자꾸 비우는 게 누구죠?",
            "Кто всё время опустошает моё любимое месторождение?"),
        new("Just beat the outlaws next door without losing a ship!", "刚打赢了隔壁的匪徒，一艘船都没损失！", "剛打贏了隔壁的匪徒，一艘船都沒損失！", "近所の無法者を一隻も失わずに倒しました！",
            "방금 옆 동네 무법자를 한 척도 안 잃고 이겼어요!", "Только что разбили соседних разбойников без потерь!"),
        new("Raise a shield before you go to bed. Trust me.", "睡前记得开护盾，听我的没错。", "睡前記得開護盾，聽我的沒錯。", "寝る前にシールドを張りましょう。本当に。",
            "자기 전에 보호막을 켜세요. 진심입니다.", "Включайте щит перед сном. Поверьте на слово."),
        new("My command centre is finally done. On to the next level.", "指挥中心终于升完了，继续下一级。", "指揮中心終於升完了，繼續下一級。", "司令部がやっと完成。さあ次のレベルへ。",
            "드디어 사령부 완성. 다음 레벨로 갑니다.", "Командный центр наконец готов. Дальше следующий уровень."),
        new("Put the heavy ships in front. The small ones will thank you.", "把重型舰放在前排，小船会感谢你的。", "把重型艦放在前排，小船會感謝你的。", "重い艦は前に。小型艦が喜びますよ。",
            "무거운 함선은 앞에 두세요. 작은 배들이 고마워할 겁니다.", "Тяжёлые корабли ставьте вперёд. Малые скажут спасибо."),
        new("I sent the fleet to the wrong system. Again.", "我又把舰队派错星系了。", "我又把艦隊派錯星系了。", "また艦隊を違う星系に送ってしまった。", "또 함대를 엉뚱한 성계로 보냈어요.",
            "Мой флот опять улетел не в ту систему."),
        new("Good fight, whoever that was.", "刚才那位，打得漂亮。", "剛才那位，打得漂亮。", "どなたか知りませんが、いい戦いでした。", "누구신지 몰라도 좋은 전투였습니다.",
            "Хороший был бой, кто бы это ни был."),
        new("Off for today. Leave my mines alone.", "今天先下了，别动我的矿场。", "今天先下了，別動我的礦場。", "今日はここまで。うちの鉱山には手を出さないでね。",
            "오늘은 여기까지. 제 광산은 건드리지 마세요.", "На сегодня всё. Не трогайте мои шахты."),
    ];

    /// <summary>
    /// Speaks to fellow members, about "we" and "our" matters, and so is kept apart from the lines
    /// of Chatter. Find searches it right after Chatter; if a text stood in both, the phrase from
    /// Chatter would be returned.
    /// </summary>
    public static readonly Phrase[] LeagueChatter =
    [
        new("Hello, all. How are the fleets?", "大家好，舰队都还好吗？", "大家好，艦隊都還好嗎？", "みなさん、艦隊の調子はどうですか？", "다들 안녕하세요. 함대는 어때요?",
            "Всем привет. Как флоты?"),
        new("Repair your ships, we may need them soon.", "把船修好，可能很快就用得上。", "把船修好，可能很快就用得上。", "艦を修理しておいて。近いうちに必要かも。",
            "함선을 수리해 두세요. 곧 필요할지도 몰라요.", "Почините корабли, скоро могут понадобиться."),
        new("All quiet on my side of the map.", "我这边一切平静。", "我這邊一切平靜。", "こちらは異常なしです。", "제 쪽은 조용합니다.", "На моём краю карты всё тихо."),
        new("We are getting stronger. Well done, everybody.", "我们越来越强了，大家干得好。", "我們越來越強了，大家幹得好。", "強くなってきましたね。みんなお疲れさま。",
            "우리 점점 강해지네요. 모두 잘했어요.", "Мы становимся сильнее. Все молодцы."),
    ];

    /// <summary>
    /// A single phrase and not an array, so Find takes it in with Append where the groups use
    /// Concat. It comes last in the search, after all the groups.
    /// </summary>
    public static readonly Phrase LeagueNotice = new(
        "Donate every day, help whoever builds, and answer the call to a rally.", "每天捐献，帮助建造的盟友，集结时请响应。", "每天捐獻，幫助建造的盟友，集結時請響應。",
        "毎日寄付し、建設中の仲間を助け、集結には応じてください。", "매일 기부하고, 건설 중인 동료를 돕고, 집결에 응해 주세요.",
        "Делайте вклады каждый день, помогайте строить и приходите на сбор.");

    /// <summary>What the first leagues say of themselves, the strongest first.</summary>
    public static readonly Phrase[] Recruiting =
    [
        new("We hold the heart of the galaxy. Veterans only.", "我们掌控着银河的中心。只收老兵。", "我們掌控著銀河的中心。只收老兵。", "銀河の中心は我々のもの。歴戦の者のみ。",
            "은하의 심장은 우리 것입니다. 베테랑만 받습니다.", "Сердце галактики наше. Только для ветеранов."),
        new("Organised, patient, and at every rally.", "有组织，有耐心，每次集结都到场。", "有組織，有耐心，每次集結都到場。", "規律と忍耐。集結には必ず参加。", "체계적이고 끈기 있게, 집결에는 빠짐없이.",
            "Порядок, терпение и явка на каждый сбор."),
        new("For those who play when the house is asleep.", "献给夜深人静时才上线的人。", "獻給夜深人靜時才上線的人。", "家族が寝静まってから遊ぶ人へ。", "모두 잠든 뒤에 접속하는 분들을 위해.",
            "Для тех, кто играет, когда весь дом спит."),
        new("Miners and builders. We fight when we must.", "我们采矿、建设，必要时才开战。", "我們採礦、建設，必要時才開戰。", "採掘と建設が本業。戦うのは必要なときだけ。",
            "채굴과 건설이 본업. 싸움은 필요할 때만.", "Добываем и строим. Воюем, когда приходится."),
        new("No duties, no drama. Trade and be welcome.", "没有义务，没有纷争。欢迎来做生意。", "沒有義務，沒有紛爭。歡迎來做生意。", "ノルマも揉め事もなし。交易歓迎。",
            "의무도 다툼도 없습니다. 교역 환영.", "Без обязанностей и ссор. Торгуйте, вам рады."),
        new("A small crew of friends. Say hello first.", "一小群朋友。请先打个招呼。", "一小群朋友。請先打個招呼。", "気の合う少人数の仲間。まずは挨拶から。", "친구들의 작은 모임. 먼저 인사해 주세요.",
            "Небольшая компания друзей. Сначала поздоровайтесь."),
        new("Growing fast and helping each other daily.", "发展迅速，天天互助。", "發展迅速，天天互助。", "急成長中。毎日助け合っています。", "빠르게 성장하며 매일 서로 돕습니다.",
            "Быстро растём и каждый день помогаем друг другу."),
        new("New here? So were we. Ask us anything.", "刚来？我们也曾是新人。有问题尽管问。", "剛來？我們也曾是新人。有問題儘管問。", "初めて？私たちもそうでした。何でも聞いて。",
            "처음이신가요? 저희도 그랬어요. 뭐든 물어보세요.", "Вы новичок? Мы тоже ими были. Спрашивайте о чём угодно."),
    ];

    /// <summary>For a league's board.</summary>
    public static readonly Phrase[] Topics =
    [
        new("Which planet should we take next? Say what your fleets can do.", "下一颗行星打哪里？说说各自舰队的实力。", "下一顆行星打哪裡？說說各自艦隊的實力。",
            "次はどの惑星を狙いますか？艦隊の状況を教えてください。", "다음엔 어느 행성을 노릴까요? 함대 상황을 알려 주세요.",
            "Какую планету берём следующей? Напишите, на что способны ваши флоты."),
        new("The next level is in reach. Who can donate every day this week?", "离下一级不远了，这周谁能每天捐献？", "離下一級不遠了，這週誰能每天捐獻？",
            "次のレベルまであと少し。今週毎日寄付できる人は？", "다음 레벨이 가깝습니다. 이번 주에 매일 기부할 수 있는 분?",
            "До нового уровня рукой подать. Кто может делать вклады всю неделю?"),
    ];

    /// <summary>They fit any topic.</summary>
    public static readonly Phrase[] Replies =
    [
        new("Count me in.", "算我一个。", "算我一個。", "私も参加します。", "저도 함께할게요.", "Я в деле."),
        new("Give me a day, my ships are in the dock.", "给我一天，船还在船坞里。", "給我一天，船還在船塢裡。", "一日ください。艦がドックに入っています。", "하루만 주세요. 함선이 도크에 있어요.",
            "Дайте мне день, корабли в доке."),
        new("Whatever we do, let us do it together.", "不管做什么，大家一起上。", "不管做什麼，大家一起上。", "何をするにも、みんなで一緒に。", "무엇을 하든 다 같이 해요.",
            "Что бы мы ни решили, давайте вместе."),
        new("Read it. I agree.", "看过了，我同意。", "看過了，我同意。", "読みました。賛成です。", "읽었습니다. 찬성이에요.", "Прочитано. Поддерживаю."),
        new("Good that somebody brings it up.", "终于有人提了。", "終於有人提了。", "話題にしてくれてよかった。", "누군가 꺼내 줘서 다행이네요.",
            "Хорошо, что об этом заговорили."),
    ];

    /// <summary>
    /// None of these refers to what was said before, so they can follow any message. A new one
    /// should keep to that, and needs all six texts, since In has no fallback for a text that is
    /// left empty.
    /// </summary>
    public static readonly Phrase[] Answers =
    [
        new("Good to hear from you, commander.", "很高兴收到你的消息，指挥官。", "很高興收到你的訊息，指揮官。", "連絡ありがとう、司令官。", "연락 반가워요, 사령관님.",
            "Приятно получить весточку, командующий."),
        new("My fleet is out, so I must keep it short.", "我的舰队在外面，只能长话短说。", "我的艦隊在外面，只能長話短說。", "艦隊が出撃中なので手短に。", "함대가 출격 중이라 짧게 할게요.",
            "Мой флот в походе, так что буду кратко."),
        new("Let me think about that.", "让我想想。", "讓我想想。", "ちょっと考えさせて。", "생각 좀 해 볼게요.", "Надо подумать."),
        new("Keep your stores low and your towers high.", "仓库别囤太多，炮塔要修得高。", "倉庫別囤太多，砲塔要修得高。", "備蓄は少なく、砲塔は高く。", "창고는 가볍게, 포탑은 든든하게.",
            "Держите склады пустыми, а башни высокими."),
        new("Fly well. We will talk later.", "航行顺利，回头再聊。", "航行順利，回頭再聊。", "よい航海を。またあとで。", "좋은 항해 되세요. 나중에 또 얘기해요.",
            "Удачных полётов. Ещё поговорим."),
    ];

    /// <summary>
    /// Stands alone because it belongs to one occasion, a friendship just made. Find includes it by
    /// name, so its text can be traced back to the phrase in any of the six languages.
    /// </summary>
    public static readonly Phrase NewFriend = new(
        "Glad to have a friend out here.", "很高兴在这里交到朋友。", "很高興在這裡交到朋友。",
        "この宇宙で友達ができてうれしいです。", "이곳에서 친구가 생겨 기쁘네요.", "Хорошо, когда здесь есть друг.");

    /// <summary>
    /// Every language names game.log and the folder it lies in, so if either changes, all six texts
    /// have to follow. Find does not search this phrase and returns null for its text.
    /// </summary>
    public static readonly Phrase FirstSupportAnswer = new(
        "Thank you, commander. This world runs on your computer, so this answer is automatic. If something went wrong, game.log in the game's data folder tells what.",
        "谢谢你，指挥官。这个世界在你的电脑上运行，因此这是自动回复。如果出了问题，请查看游戏数据文件夹中的 game.log。",
        "謝謝你，指揮官。這個世界在你的電腦上運行，因此這是自動回覆。如果出了問題，請查看遊戲資料夾中的 game.log。",
        "司令官、ありがとうございます。この世界はあなたのコンピューターで動いているため、これは自動応答です。不具合はデータフォルダーの game.log に記録されます。",
        "감사합니다, 사령관님. 이 세계는 당신의 컴퓨터에서 실행되므로 자동 답변입니다. 문제가 있었다면 게임 데이터 폴더의 game.log를 확인하세요.",
        "Спасибо, командующий. Этот мир работает на вашем компьютере, поэтому ответ автоматический. Если что-то пошло не так, загляните в game.log в папке с данными игры.");

    /// <summary>So many of <see cref="RoomTalk"/> fit every team raid; the others are about the invasion.</summary>
    public const int GeneralRoomTalk = 2;

    /// <summary>Said in the room of a team raid, on getting ready.</summary>
    public static readonly Phrase[] RoomTalk =
    [
        new("Ready when you are.", "随时可以出发。", "隨時可以出發。", "いつでも行けます。", "언제든 출발할 수 있어요.", "Можно начинать."),
        new("Hello, team. Guns are warm.", "大家好，火炮已就绪。", "大家好，火砲已就緒。", "よろしく。砲は温まっています。", "안녕하세요. 포는 준비됐어요.",
            "Привет, команда. Пушки прогреты."),
        new("Let's go for the third step.", "冲第三档奖励吧。", "衝第三檔獎勵吧。", "三段階目を狙いましょう。", "3단계까지 가 봅시다.", "Идём на третью ступень."),
        new("Don't sit on your energy.", "能量别舍不得用。", "能量別捨不得用。", "エネルギーは惜しまずに。", "에너지는 아끼지 마세요.", "Не копите энергию."),
        new("I'll take the left flank.", "左翼交给我。", "左翼交給我。", "左翼は任せて。", "왼쪽은 제가 맡을게요.", "Левый фланг за мной."),
    ];

    /// <summary>
    /// Meant to follow the first answer, so it does not repeat the advice about the log. It says
    /// that the message is kept with the question, which holds only as long as whoever sends it
    /// also stores that message. Find leaves this one out as well.
    /// </summary>
    public static readonly Phrase NextSupportAnswer = new(
        "Noted, and kept with your question.", "已记录，并与你的问题一起保存。", "已記錄，並與你的問題一起儲存。",
        "承りました。ご質問と一緒に保存します。", "확인했습니다. 문의와 함께 보관합니다.", "Записано и приложено к вашему вопросу.");

    /// <summary>The commanders' phrase that a text is, in whatever language.</summary>
    public static Phrase? Find(string text) => Chatter.Concat(LeagueChatter).Concat(Answers).Concat(RoomTalk).Append(NewFriend)
        .Concat(Topics).Concat(Replies).Concat(Recruiting).Append(LeagueNotice)
        .FirstOrDefault(phrase => Array.Exists(Phrase.Languages, language => phrase.In(language) == text));
}
