import { DAY, HOUR } from '#world/Clock';

/** Content of an in-game mail. */
export interface MailDraft {
  /** Sender of the mail: id of the row in `MailRef` with the greeting and the signature. */
  readonly from: number;
  readonly title: string;
  readonly content: string;
  /** Attached goods: "type_id_count,…". The type of items is 1. */
  readonly attachment?: string;
  readonly lasts?: number;
}

/** Default time in milliseconds until in-game mail expires. */
export const MAIL_LIFETIME = 30 * DAY;

const [GUILD, TEA_HOUSE] = [1, 2];
/** Line break with indentation. The client indents only the first paragraph. */
const NEXT_PARAGRAPH = '<br/>&nbsp; &nbsp; &nbsp; &nbsp;';

/** Mails that new players find in their mailbox, oldest first. */
export const WELCOME_MAILS: readonly MailDraft[] = [
  {
    from: GUILD,
    title: '今晚的花灯',
    content: '河边的花灯再过一会儿就要收了，忙完手里的活，记得去看一眼。',
    lasts: HOUR - 1,
  },
  {
    from: GUILD,
    title: '掌柜入门手札',
    content: `先盘下一间铺子，再雇上伙计，银票就会自己长脚跑来。${NEXT_PARAGRAPH}每日别忘了看看任务簿，街坊们备了不少好东西。`,
  },
  {
    from: TEA_HOUSE,
    title: '隔壁茶楼的问候',
    content: [
      '点灯那晚光顾着高兴，好些话忘了说。我是隔壁茶楼的阿梨，写下来，你就不会忘啦。',
      '这条街是我外婆那一辈人一间一间盖起来的。最早只有一间茶棚，卖两文钱一碗的粗茶；后来码头通了船，绸缎、珠子、香料都从水上来，茶棚旁边才有了霓裳坊和珠玉阁。',
      '外婆总说，做生意先做人。客人进门，先递一碗热茶，再问她要什么；客人空着手走，也要送到门口，说一声慢走。这样过了四十年，街上的人都还记得她。',
      '你的铺子朝南，早上的光最好，衣裳挂在门边最显颜色。伙计里有个叫小满的，手脚勤快，就是爱打瞌睡，午后给她一块桂花糕就好。',
      '夜里要是睡不着，就到我这儿来坐坐。窗边那张桌子一直给新来的人留着，我当年也是在那儿把第一本账算清楚的。',
      '下一间铺子开张，记得喊我，我带一壶好茶来！',
    ].join(NEXT_PARAGRAPH),
  },
  {
    from: GUILD,
    title: '梅街开市贺礼',
    content: '欢迎来到梅街！街坊们凑了份贺礼，愿你生意兴隆，日日见喜。',
    attachment: '1_100002_50,1_200301_1,1_200003_20',
  },
  {
    from: TEA_HOUSE,
    title: '一点茶点',
    content: '刚出锅的桂花糕，趁热吃。茶叶留着待客，别自己都喝了。',
    attachment: '1_200306_3,1_200305_1',
  },
];

/** Mails that players receive in the morning: one a day, in rotation. */
export const MORNING_MAILS: readonly MailDraft[] = [
  {
    from: GUILD,
    title: '早市新鲜货',
    content: '码头今早来了一船蜜桃，给你留了几只最红的。',
    attachment: '1_200308_2,1_100002_5',
  },
  {
    from: TEA_HOUSE,
    title: '昨夜的雨',
    content: '雨下了一夜，你门前的灯笼我替你收进来了。喝口热茶再开门吧。',
    attachment: '1_200305_1,1_100002_5',
  },
  {
    from: GUILD,
    title: '街坊的夸奖',
    content: '昨天有三位客人说你家伙计和气。大家听了都高兴，一点心意请收下。',
    attachment: '1_200306_2,1_100002_5',
  },
  {
    from: TEA_HOUSE,
    title: '说书先生来了',
    content: '今天说的是梅街第一位女掌柜的故事。忙不过来的话，我晚上讲给你听。',
    attachment: '1_200307_3,1_100002_5',
  },
  {
    from: GUILD,
    title: '招工的人排起了队',
    content: '听说你家铺子好，想来做工的人一早就等在门口。这张告示借你一用。',
    attachment: '1_200304_1,1_100002_5',
  },
];
