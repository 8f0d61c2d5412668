import { eNOTICE_TYPE } from '#framework/enums/notices';

export interface StandingNoticePage {
  readonly title: string;
  /** Text of the page as HTML. */
  readonly content: string;
}

/** Notice as written by operators or developers. The server adds an id and dates when publishing it. */
export interface StandingNotice {
  readonly type: eNOTICE_TYPE;
  /** Age of the notice in days when the server starts. */
  readonly since?: number;
  readonly pages: readonly StandingNoticePage[];
}

const heading = (text: string): string => `<b><font color='#b8483c' style='fontSize:28'>${text}</font></b><br/>`;
const picture = (path: string): string => `<p><img src='${path}' style='width:100%;'/></p>`;

/** Notices that are already published when the server starts. */
export const standingNotices: readonly StandingNotice[] = [
  {
    type: eNOTICE_TYPE.LOGIN,
    pages: [
      {
        title: '梅街开张',
        content: `${picture('bg/banner/33.png')}${heading('各位掌柜，欢迎来到梅街！')}挑一间喜欢的铺子，招几位伙计，把生意做起来吧。<br/>铺子不会打烊：您不在的时候，伙计们照样替您赚银票。`,
      },
      {
        title: '梅街新事',
        content: `${heading('梅街新事')}· 百货里添了新货架，好货每日补足。<br/>· 街坊们开始写信了，记得去看看信箱。<br/>· 完成每日任务，就能领到钻石。`,
      },
      {
        title: '经营须知',
        content: `${heading('经营须知')}请保管好自己的账号和密码，梅街的伙计不会向您索要。<br/>遇到难处，请找客服帮忙。玩得久了，也请记得休息。`,
      },
    ],
  },
  {
    type: eNOTICE_TYPE.GAME,
    since: 3,
    pages: [
      {
        title: '梅街亮灯',
        content: `${heading('梅街亮灯')}<a href='bg/street-dusk.jpg'>${picture('bg/banner/6.png')}</a>点一点画，看看天黑以后的梅街。`,
      },
      {
        title: '赚钱妙招',
        content: `${heading('赚钱妙招')}伙计越多，铺子赚得越快。先把第一间铺子的伙计招满，再去买下一间。<br/>头衔越高，离线时能攒下的收益也越久。`,
      },
      {
        title: '每日任务',
        content: `${heading('每日任务')}攒满 100 点活跃，可以打开五只宝箱。宝箱里有进账卡、绣线和钻石，当天不开，第二天就换新的了。`,
      },
    ],
  },
  {
    type: eNOTICE_TYPE.GAME,
    since: 2,
    pages: [
      {
        title: '伙计招募',
        content: `${picture('bg/banner/7.png')}${heading('手艺人来到梅街')}裁缝、茶师、花匠，都在找一位好掌柜。掌柜每升一级，铺子就能多请几位。`,
      },
    ],
  },
  {
    type: eNOTICE_TYPE.GAME,
    since: 1,
    pages: [
      {
        title: '街坊来信',
        content: `${picture('bg/banner/16.png')}${heading('街坊来信')}开张的贺礼会送到信箱，请在三十天之内收下。`,
      },
      { title: '小贴士', content: `${heading('小贴士')}信箱在街口右侧。领走附件之后，信也可以删掉。` },
    ],
  },
  { type: eNOTICE_TYPE.ROLL_SYSTEM, pages: [{ title: '', content: '欢迎来到梅街，祝掌柜生意兴隆！' }] },
];
