import { ItemVO } from '#data/item/ItemVO';
import type { ExchangeOffer } from '../view/exchange';
import type { Pack } from '../view/pack';
import type { AnswerOption } from './AnswerRow';
import type { ListedAttribute } from './AttributeRow';
import type { RankRewards } from './BandRow';
import type { NamedClaim } from './ClaimRow';
import type { IconAttribute } from './FactCard';
import type { PartnerCardData } from './PartnerCard';
import type { ListedPlayer } from './PersonRow';
import type { GuaranteedPrize } from './PromiseChip';
import type { RankEntry } from './RankRow';
import type { TileData } from './Tile';

const tap = (): void => {};
const diamonds = (count: number): ItemVO => new ItemVO(100002, count);
const goods = (): ItemVO[] => [diamonds(120), new ItemVO(100001, 80_000), new ItemVO(200012, 3)];
const face = (avatar: number) => [{ type: 1, refId: avatar }];
const claim = { now: 1, goal: 1, take: () => Promise.resolve() };

const tiles: TileData[] = [
  { name: '化妆盒', item: new ItemVO(200012, 3), note: '拥有 12', price: diamonds(60), tap },
  { name: '邀请函', item: new ItemVO(200011, 1), price: new ItemVO(100001, 5000), tap },
  { name: '折扇', item: new ItemVO(200107, 1), price: diamonds(30), state: 'soldOut', tap },
  { name: '第 1 天', item: new ItemVO(100001, 8000), state: 'done', tap },
  { name: '第 2 天', item: diamonds(50), state: 'ready', note: '点击领取', tap },
  { name: '第 3 天', item: new ItemVO(200303, 1), state: 'locked', note: '明天再来', tap },
];

const buy = (): Promise<void> => Promise.resolve();
const packs: Pack[] = [
  { name: '每日免费礼包', rewards: goods().slice(0, 2), price: 'free', limit: '每日限购 ', left: 1, buy },
  { name: '新店开张礼包', rewards: goods(), price: { items: [diamonds(680)] }, limit: '终身限购 ', left: 2, buy },
  { name: '掌柜特惠礼包', rewards: [...goods(), ...goods()], price: { product: 1006 }, locked: '贵宾3级开放', buy },
  { name: '梅街周礼包', rewards: goods(), price: { product: 1030 }, limit: '每周限购 ', left: 0, buy },
];

const people: ListedPlayer[] = [
  {
    name: '顾婉儿',
    personality: face(110002),
    title: '百花会',
    state: '三小时前来过',
    buttons: [{ label: '拜访', tap }],
  },
  {
    name: '温云舒',
    personality: face(110003),
    state: '想和你成为知己',
    buttons: [
      { label: '同意', tap },
      { label: '谢绝', tap },
    ],
  },
  { name: '名字特别特别长的掌柜', personality: face(110004), title: '长乐坊商会', state: '正在营业' },
];

const ranks: RankEntry[] = [1, 2, 3, 4, 128].map((place) => ({
  place,
  name: ['顾婉儿', '温云舒', '苏明月', '许小满', '沈知意'][place - 1] ?? '沈知意',
  personality: face(110001 + (place % 8)),
  title: place % 2 ? '百花会' : '',
  score: 9_870_000 / place,
  scoreIcon: 'ui/kit/icon/power.png',
}));

const bands: RankRewards[] = [
  { places: '第 1 名', rewards: goods(), claim: { ...claim, state: 'ready' } },
  { places: '第 2-10 名', rewards: goods().slice(1), claim: { ...claim, state: 'done' } },
  { places: '第 11-100 名', rewards: goods().slice(2) },
];

const claims: NamedClaim[] = [
  { ...claim, label: '累计雇佣 60 人', state: 'ready', rewards: goods() },
  { ...claim, label: '扩建商铺 15 次', state: 'open', now: 4, goal: 15, way: 1, rewards: goods().slice(1) },
  { ...claim, label: '登录三天', state: 'done', rewards: goods().slice(2) },
];

const exchanges: ExchangeOffer[] = [2, 0].map((left) => ({
  goods: new ItemVO(200012, 3),
  cost: [diamonds(60)],
  left,
  exchange: () => Promise.resolve(),
}));

const attributes: ListedAttribute[] = [
  { name: '经营', now: 1280, next: 1460 },
  { name: '口才', now: 960 },
];

const facts: IconAttribute[] = [
  { name: '经营', icon: 'ui/kit/icon/chart.png', value: '12,860', gain: 320 },
  { name: '谋略', icon: 'ui/kit/icon/wisdom.png', value: '9,245', gain: 180 },
  { name: '魅力', icon: 'ui/kit/icon/charm.png', value: '15,310', gain: 410 },
  { name: '口才', icon: 'ui/kit/icon/speech.png', value: '8,760' },
];

const answers: AnswerOption[] = [
  { mark: '一', text: '大方借给她，再送一包茶点', cost: new ItemVO(100001, 1200), tap },
  { mark: '二', text: '请她来店里一起描', tap },
];

const partners: PartnerCardData[] = [101, 102, 103, 104].map((talentId, i) => ({
  talentId,
  name: ['苏小棠', '陆景行', '江月白', '林知夏'][i]!,
  quality: i + 3,
  level: 12 * (i + 1),
  stars: i + 1,
  isTaken: i === 1,
  isLocked: i === 3,
}));

const promises: GuaranteedPrize[] = [
  { name: '云锦华服', icon: 'ui/kit/icon/dress.png', left: 5 },
  { name: '凤冠', icon: 'ui/kit/icon/crown.png', left: 28 },
  { name: '名字很长的金色伙伴', icon: 'ui/kit/icon/star.png', left: 120 },
];

/** Sample data for list rows and cells, by the name of their layout. Used in tests and screenshots. */
export const sampleRows = {
  tile: tiles,
  packRow: packs,
  personRow: people,
  rankRow: ranks,
  bandRow: bands,
  claimRow: claims,
  exchangeRow: exchanges,
  attributeRow: attributes,
  partnerCard: partners,
  teamPlace: partners,
  factCard: facts,
  answerRow: answers,
  promiseChip: promises,
};
