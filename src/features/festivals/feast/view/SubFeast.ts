import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { RPMgr } from '#data/redpoint/RPMgr';
import type { Node } from '#engine/Node';
import type { Button } from '#engine/ui/Button';
import type { Label } from '#engine/ui/Label';
import { onActivityChange } from '#features/activities/activity/view/bindActivity';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { StringUtil } from '#framework/util/StringUtil';
import { BaseTabMediator } from '#framework/view/BaseTabMediator';
import { LayerMgr } from '#framework/view/LayerMgr';
import { view } from '#framework/view/view';
import type { ItemBox } from '#kit/item/ItemBox';
import { topLayerCentre } from '#kit/reward/flyToCounters';
import { ItemCountChangedFlyItem } from '#kit/tips/ItemCountChangedFlyItem';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import type { CmdReceptionFeastDonateRspMsg, CmdReceptionFeastLogVO } from '#protocol/net';
import { SubFeastUI } from '#ui/feast/SubFeast';
import { RPFeastCtrl } from '../badges';
import { FeastProxy } from '../FeastProxy';
import { runDuringFeast } from './runDuringFeast';

interface DishCell extends Node {
  readonly item: ItemBox;
  readonly lbScore: Label;
  readonly btnGive: Button;
}

interface LogCell {
  readonly lbName: Label;
  readonly lbWhat: Label;
  readonly lbScore: Label;
}

type Dish = ReturnType<FeastProxy['getItemRefs']>[number];

const GIFT_TAB = 1;
const RISE_MS = 100;

/** Picture of the food on the table, by the progress of the current feast from 0 to 1. */
const tableSkin = (ratio: number): string =>
  ratio < 0.3 ? '' : ratio < 0.7 ? 'ui/feast/jfy_bg_02_1.png' : 'ui/feast/jfy_bg_02_2.png';

/** Tab with the common table: all players donate dishes until a feast is complete. Then the next feast begins. */
export class SubFeast extends view(SubFeastUI, eOpenRefId.Feast, BaseTabMediator) {
  protected override listens(): EventHandlers {
    return { ...onActivityChange(this.updateUI), [CmdCode.ReceptionFeastDonate]: this.fly };
  }

  protected override onInitUI(): void {
    const { btnRank, btnReward, listDish, listLog } = this.ui;
    btnRank.on('click', this, () => pushView(btnRank, 'ScoreRankDialog'));
    btnReward.on('click', this, () => pushView(btnReward, 'ScoreRewardDialog'));
    RPMgr.setNode(btnReward, RPFeastCtrl.path('item', 'feastReward'));
    listDish.renderHandler = (cell: DishCell, i: number) => showDish(cell, listDish.getItem(i));
    listLog.renderHandler = (cell: LogCell, i: number) => showLog(cell, listLog.getItem(i));
  }

  protected override updateUI(): void {
    const { re } = FeastProxy;
    const { bar, imgTable, lbLevel, lbNone, lbProgress, listDish, listLog } = this.ui;
    const { feastScore = 1 } = re.getConfigRef() ?? {};
    const ratio = re.getProcess() / feastScore;
    imgTable.skin = tableSkin(ratio);
    lbLevel.text = StringUtil.format(Language.w137, re.getLv() + 1);
    bar.value = ratio;
    lbProgress.text = `${re.getProcess()}/${feastScore}`;
    listDish.array = re.getItemRefs();
    listLog.array = re.getLogs();
    lbNone.visible = re.getLogs().length === 0;
  }

  /** Animates a donation: its score flies from the dish to the progress bar. */
  private fly({ itemRefId, score }: CmdReceptionFeastDonateRspMsg): void {
    const { bar, listDish } = this.ui;
    const at = (listDish.array as readonly Dish[]).findIndex((dish) => dish.itemRefId === itemRefId);
    const cell = listDish.getCell(at);
    if (!cell) return;
    const flight = new ItemCountChangedFlyItem();
    flight.imgItem.skin = '';
    flight.txtValue.text = `${Language.w135}${score}`;
    flight.flyFrom(
      topLayerCentre(cell),
      LayerMgr.it.topLayer.globalToLocal(bar.localToGlobal({ x: 0, y: 0 })),
      0,
      RISE_MS,
    );
  }
}

/**
 * Shows a dish with a button. The button donates all dishes of this kind that the player owns, or opens the shop if
 * there are none.
 */
function showDish({ btnGive, item, lbScore }: DishCell, { feastScore, itemRefId }: Dish): void {
  const count = ItemUtils.getResItemNum(itemRefId);
  item.dataSource = new ItemVO(itemRefId, count);
  lbScore.text = `${Language.w135}${feastScore}`;
  btnGive.skin = `ui/kit/small${count > 0 ? 'Gold' : 'Green'}.png`;
  btnGive.label = count > 0 ? Language.feastServe : Language.feastGetDishes;
  const isRunning = FeastProxy.re.getTime() > 0;
  btnGive.gray = !isRunning;
  RPMgr.setIcon(count > 0 && isRunning, btnGive);
  btnGive.clickHandler = () =>
    runDuringFeast(() => {
      if (count > 0) void submit(btnGive, () => FeastProxy.re.sendReceptionFeastDonate(itemRefId, count));
      else pushView(btnGive, 'FeastShop', GIFT_TAB);
    });
}

function showLog({ lbName, lbScore, lbWhat }: LogCell, log: CmdReceptionFeastLogVO): void {
  lbName.text = log.playerName;
  lbWhat.text = StringUtil.format(Language.w139, log.count, new ItemVO(log.itemRefId).itemName);
  lbScore.text = `+${longToNumber(log.score)}`;
}
