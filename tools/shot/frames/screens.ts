import { ItemVO } from '#data/item/ItemVO';
import { TimerUtils } from '#framework/util/TimerUtils';
import { sampleRows } from '#kit/cell/sampleRows';
import { kitHooks } from '#kit/hooks';
import { bindRankPage } from '#kit/view/bindRankPage';
import { bindTeamPage } from '#kit/view/bindTeamPage';
import { bindLotteryPage } from '#kit/view/lotteryPage';
import { showOffer } from '#kit/view/offer';

const goods = (): ItemVO[] =>
  [
    [100002, 60],
    [100001, 8000],
    [200012, 3],
    [200303, 1],
  ].map(([id, count]) => new ItemVO(id, count));
const soon = (): number => TimerUtils.serverTime + 190_000_000;

/** Functions that fill an example screen with sample data, by the name of the frame that the screen demonstrates. */
export const exampleFillers: Readonly<Record<string, (ui: any) => void>> = {
  growth(ui) {
    ui.lbName.text = '方晴';
    ui.stars.setData(4);
    ui.tabSide.selectedIndex = 1;
    ui.lbLevel.text = 'Lv.45';
    ui.bar.value = 0.68;
    ui.lbProgress.text = '6,820/10,000';
    ui.lbPower.text = '4.62万';
    ui.listFact.array = sampleRows.factCard;
    ui.cost.show(new ItemVO(100001, 1500));
    ui.costMore.show(new ItemVO(100005, 24_500));
  },
  event(ui) {
    ui.figure.wear([]);
    ui.timeLine.until(soon());
    ui.listItem.array = goods();
  },
  draw(ui) {
    ui.timeLine.until(soon());
    ui.wheel.show(Array.from({ length: 12 }, (_, i) => goods()[(i * 3) % 4]!));
    const choice = { on: false, get: () => choice.on, set: (on: boolean) => void (choice.on = on) };
    bindLotteryPage(ui, {
      cost: (times) => [new ItemVO(200118, times)],
      isFree: () => false,
      freeAt: () => TimerUtils.serverTime + 16_000_000,
      send: async () => goods(),
      play: () => ui.wheel.turnTo(5),
      skip: choice,
      promises: () => sampleRows.promiseChip,
    });
  },
  rank(ui) {
    const rows = sampleRows.rankRow.map((row) => ({ ...row, clothes: async () => [] }));
    const load = async () => ({ rows: rows.slice(0, 4), own: rows[4]! });
    bindRankPage(ui, [
      { label: '财富榜', load },
      { label: '魅力榜', load },
      { label: '商会榜', load },
    ]);
  },
  choice(ui) {
    ui.lbWords.text = '掌柜的，隔壁绣坊想借咱们的云锦样子去描花。借是不借？街坊们可都看着呢。';
    ui.listAnswer.array = sampleRows.answerRow;
  },
  team(ui) {
    const names = ['阿梨', '沈砚', '顾清商', '陆云舟', '叶知秋', '温如玉', '江晚', '秦越', '方晴'];
    const ids = [101, 102, 103, 104, 106, 107, 108, 110, 111];
    const partners = ids.map((talentId, i) => ({
      talentId,
      name: names[i]!,
      quality: 3 + (i % 4),
      level: 60 - 4 * i,
      stars: 1 + (i % 5),
      power: 500_000 - 40_000 * i,
    }));
    bindTeamPage(ui, { partners, size: 5, chosen: ids.slice(0, 3), save: async () => {} });
  },
  duel(ui) {
    ui.mine.show({ name: '苏小棠', picture: 'ui/kit/card/tang42845.png', power: 1_286_000 });
    ui.theirs.show({ name: '钱如意', picture: 'ui/kit/card/900003.png', power: 1_140_000 });
    ui.listMine.array = [...sampleRows.teamPlace, ...sampleRows.teamPlace.slice(2)];
    ui.listTheirs.array = [...sampleRows.teamPlace.slice(2), ...sampleRows.teamPlace];
    ui.listStake.array = goods().slice(0, 3);
    ui.cost.show(new ItemVO(100002, 10));
  },
  offer(ui) {
    ui.timeLine.until(soon());
    kitHooks.moneyOffer = () => ({ price: '¥6', amount: 6, vip: '贵宾经验 +60' });
    showOffer(ui, { name: '', rewards: goods(), price: { product: 6 }, before: '¥68' });
  },
  dialog(ui) {
    ui.tab.selectedIndex = 0;
    ui.list.array = sampleRows.personRow;
  },
};
