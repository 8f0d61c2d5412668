import { ItemUtils } from '#data/item/ItemUtils';
import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { numberToChinese } from '#framework/util/NumberFormat';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { TalaashPreRewardDialogUI } from '#ui/talaash/TalaashPreRewardDialog';
import { type PetBoard, TalaashProxy } from '../TalaashProxy';
import { bonusesOfRound } from '../TalaashRules';

const CARDS_TAB = 0;

/** Preview of the pet board's rewards by round: under the cards, and for full rows and columns. `args`: tab index. */
export class TalaashPreRewardDialog extends view(TalaashPreRewardDialogUI, eOpenRefId.Talaash, ActivityRecordPage) {
  protected readonly records = TalaashProxy.re.records;
  private round = 1;

  protected override begin(board: PetBoard): void {
    const { ui } = this;
    ui.lbDesc.text = board.activity.description;
    this.round = board.round;
    ui.tab.selectedIndex = typeof this.args === 'number' ? this.args : CARDS_TAB;
    ui.tab.selectHandler = () => this.showRound(1);
    ui.imgLeft.clickHandler = () => this.showRound(this.round - 1);
    ui.imgRight.clickHandler = () => this.showRound(this.round + 1);
  }

  private showRound(round: number): void {
    this.round = round;
    this.updateUI();
  }

  protected show({ cards, rows, columns }: PetBoard): void {
    const { ui, round } = this;
    const last = Math.max(...cards.map((card) => card.round));
    const shown =
      ui.tab.selectedIndex === CARDS_TAB
        ? cards.filter((card) => card.round === round)
        : [...bonusesOfRound(rows, round), ...bonusesOfRound(columns, round)];
    ui.listReward.array = shown.flatMap(({ reward }) => ItemUtils.design2itemList(reward).slice(0, 1));
    ui.lbRound.text = StringUtil.format(Language.y55, numberToChinese(round));
    ui.lbCount.text = `${round}/${last}`;
    ui.imgLeft.visible = round > 1;
    ui.imgRight.visible = round < last;
  }
}
