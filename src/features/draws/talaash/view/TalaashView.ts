import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { sortRows } from '#data/ref/rows';
import { call } from '#engine/Handler';
import type { Node } from '#engine/Node';
import { DyActivityUtils } from '#features/activities/activity/DyActivityUtils';
import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import { bindKeySources } from '#features/activities/activity/view/bindKeySources';
import { VehicleRefMgr } from '#features/partners/vehicle/VehicleRefs';
import { VehicleUtil } from '#features/partners/vehicle/VehicleUtil';
import { DressUtil } from '#features/wardrobe/dress/DressUtil';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { numberToChinese } from '#framework/util/NumberFormat';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { formatDateRange } from '#kit/activity/formatDateRange';
import { UIHelper } from '#kit/UIHelper';
import { pushView, submit } from '#kit/view/tap';
import { CmdPetActivityRewardType } from '#protocol/net';
import { TalaashViewUI } from '#ui/talaash/TalaashView';
import { findOpenCardReward, hasColRed, hasRowRed, type PetBoard, TalaashProxy, uselessKey } from '../TalaashProxy';
import { BOARD_CARD_COUNT, bonusesOfRound } from '../TalaashRules';
import type { BoardBonus, BonusSeal } from './item/BonusSeal';
import type { BoardCard, TalaashItem } from './item/TalaashItem';

const { Common, Row, Col } = CmdPetActivityRewardType;
const ALL = -1;

/** Main view of the pet board, a card game. `args`: callback that runs when the cards are first shown. */
export class TalaashView extends view(TalaashViewUI, eOpenRefId.Talaash, ActivityRecordPage) {
  protected readonly records = TalaashProxy.re.records;
  private opened: (() => void) | undefined;

  protected override begin({ activity }: PetBoard): void {
    const { ui } = this;
    // Callback to run when the cards are first shown. Ignore other arguments, which navigation may pass.
    if (typeof this.args === 'function') this.opened = this.args;
    const { activityName, headDescription, activityLogo, extend } = activity;
    const prize = Number(activityLogo);
    const isVehicle = VehicleRefMgr.it.getVehicleRefById(prize) !== null;
    this.setTitle(activityName);
    ui.dateTxt.text = `${Language.p44} ${formatDateRange(DyActivityUtils.getTaskStartTime(activity), activity.closeTime)}`;
    ui.descTxt.text = headDescription;
    ui.boxVehicle.visible = isVehicle;
    ui.boxFemale.visible = !isVehicle;
    if (isVehicle) VehicleUtil.putContainer(prize, ui.boxVehicle);
    else void ui.boxFemale.suit(Number(extend));
    ui.imgOpenSuit.clickHandler = () => {
      if (isVehicle) VehicleUtil.showVehicleDetailViewByItemId(prize);
      else DressUtil.openDressSuitDetailView(prize, this.mediatorName);
    };
    ui.btnOnce.clickHandler = () => this.openCards(ui.btnOnce, ALL);
    ui.list.tapHandler = ({ place, reward }: BoardCard, cell: TalaashItem) => {
      if (reward === undefined) this.openCards(cell, place);
    };
    ui.hList.tapHandler = (bonus: BoardBonus, seal: BonusSeal) => this.claim(seal, bonus, Row);
    ui.vlist.tapHandler = (bonus: BoardBonus, seal: BonusSeal) => this.claim(seal, bonus, Col);
    bindKeySources(ui, this.records, { tasks: 'TalaashTaskView', gifts: 'TalaashPackView', useless: uselessKey });
    ui.imgPerReward.clickHandler = () => pushView(ui.imgPerReward, 'TalaashPreRewardDialog');
  }

  protected show(board: PetBoard): void {
    const { ui } = this;
    const cards = Array.from(
      { length: BOARD_CARD_COUNT },
      (_, place): BoardCard => ({ place, reward: findOpenCardReward(board, place)?.reward }),
    );
    ui.roundTxt.text = StringUtil.format(Language.y55, numberToChinese(board.round));
    ui.list.array = cards;
    ui.btnOnce.disabled = cards.every(({ reward }) => reward !== undefined);
    // Sort the bonuses, because each one is displayed beside its row or column.
    ui.hList.array = sortRows(bonusesOfRound(board.rows, board.round), 'row').map(
      ({ row: place, reward }): BoardBonus => ({
        place,
        reward,
        isReady: hasRowRed(board, place),
        isTaken: board.rowRewardRefId.includes(place),
      }),
    );
    ui.vlist.array = sortRows(bonusesOfRound(board.columns, board.round), 'col').map(
      ({ col: place, reward }): BoardBonus => ({
        place,
        reward,
        isReady: hasColRed(board, place),
        isTaken: board.colRewardRefId.includes(place),
      }),
    );
    call(this.opened);
    this.opened = undefined;
  }

  private get activityId(): string {
    return this.records.get()?.activity.activityId ?? '';
  }

  private openCards(control: Node, place: number): void {
    if (!ItemUtils.checkAndShowConsumeEnough([new ItemVO(TalaashProxy.itemId, 1)])) return;
    void submit(control, () => TalaashProxy.re.takeReward(this.activityId, place, Common));
  }

  private claim(seal: Node, { place, reward, isReady, isTaken }: BoardBonus, type: CmdPetActivityRewardType): void {
    if (isReady) {
      void submit(seal, () => TalaashProxy.re.takeReward(this.activityId, place, type));
      return;
    }
    UIHelper.showRewardPreView(ItemUtils.design2itemList(reward));
    if (isTaken) gameHooks.showTips(Language.p196);
  }
}
