import { ItemVO } from '#data/item/ItemVO';
import { GlobalData } from '#data/player/GlobalData';
import { clock } from '#engine/Clock';
import { type Listens, on } from '#framework/facade/Bodies';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { askCount } from '#kit/view/ask';
import { type Board, type Leader, rankPage } from '#kit/view/rankPage';
import { ask, open } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import type { CmdRankDataInfo } from '#protocol/net';
import { LimitTimeConsumeRankViewUI } from '#ui/limitTimeConsume/LimitTimeConsumeRankView';
import { activityView } from '../../activity/view/activityView';
import { RankProxy } from '../../rank/RankProxy';
import { LimitTimeConsumeProxy } from '../LimitTimeConsumeProxy';
import type { LimitTimeConsumeVO } from '../LimitTimeConsumeVO';
import { scoreOf } from './LimitTimeConsumeShopDialog';

type Args = readonly [activityId: string, itemId?: number];

/** Others go on while she looks. */
const FRESH_MS = 20_000;

/** Who leads a contest, and what she can use to pass them. */
export class LimitTimeConsumeRankView extends view(LimitTimeConsumeRankViewUI)<Args> {
  private chosen = 0;

  private get contest(): LimitTimeConsumeVO | undefined {
    return LimitTimeConsumeProxy.re.getInfo(this.args[0]);
  }

  protected override listens(): Listens {
    return on([CmdCode.ItemBc], this.updateUI);
  }

  protected override onInitUI(): void {
    const [activityId, itemId = 0] = this.args;
    const { btnChoose, btnUse } = this.ui;
    if (!activityView(this, activityId) || !this.contest) return;
    this.chosen = itemId;
    const kind = { label: '', load: () => this.load() };
    const reload = rankPage(this.ui, [kind]);
    clock.loop(FRESH_MS, this.ui, reload);
    btnChoose.clickHandler = () => this.choose();
    btnUse.clickHandler = async () => {
      if (await this.use()) await reload();
    };
  }

  protected override updateUI(): void {
    const { btnChoose, btnUse, item, lbItem, lbScore } = this.ui;
    const { contest } = this;
    if (!contest) return;
    const own = this.lamp;
    const ware = contest.wares.find(({ refId }) => refId === own?.itemRefId);
    item.setData(own);
    lbItem.text = own?.itemName ?? Language.noLamp;
    lbScore.text = ware ? StringUtil.format(Language.lampScore, scoreOf(ware)) : '';
    btnChoose.label = own ? Language.ownLamps : Language.buyLamp;
    btnUse.disabled = !own || contest.isOver;
  }

  /** What she chose, or the first that she has. */
  private get lamp(): ItemVO | undefined {
    const all = this.contest?.useList ?? [];
    return all.find(({ itemRefId }) => itemRefId === this.chosen) ?? all[0];
  }

  private choose(): void {
    const take = (itemId: number): void => {
      this.chosen = itemId;
      this.updateUI();
    };
    if (this.contest?.isOver) gameHooks.showTips(Language.p510);
    else open(this.ui.btnChoose, 'LimitTimeConsumeShopDialog', [this.args[0], 1, take]);
  }

  /** True when she lit some. */
  private async use(): Promise<boolean> {
    const { lamp } = this;
    if (!lamp) return false;
    const { itemRefId, count } = lamp;
    const lit = count > 1 ? await askCount({ goods: new ItemVO(itemRefId, 1), max: count }) : 1;
    if (lit === 0) return false;
    const send = () => LimitTimeConsumeProxy.re.sendLimitRankActivityUse(this.args[0], itemRefId, lit);
    await ask(this.ui.btnUse, send);
    return true;
  }

  private async load(): Promise<Board> {
    await LimitTimeConsumeProxy.re.sendLimitRankActivityRankInfo(this.args[0]);
    const { rank = [], myRank } = this.contest ?? {};
    const { nickname, vo } = GlobalData.player;
    return {
      rows: rank.map(leader),
      own: {
        place: this.contest?.place ?? 0,
        name: nickname,
        personality: vo.playerPersonality,
        score: scoreText(longToNumber(myRank?.myScore ?? 0)),
      },
    };
  }
}

const scoreText = (score: number): string => `${Language.lampScoreUnit} ${score}`;

const leader = ({ playerId, playerName, playerPersonality, playerScore }: CmdRankDataInfo, index: number): Leader => ({
  place: index + 1,
  playerId,
  name: playerName,
  personality: playerPersonality,
  score: scoreText(longToNumber(playerScore)),
  clothes: async () => {
    const { clothingInfo } = await RankProxy.re.sendGetPlayerClothing(playerId);
    return clothingInfo?.look?.clothingRefId ?? [];
  },
});
