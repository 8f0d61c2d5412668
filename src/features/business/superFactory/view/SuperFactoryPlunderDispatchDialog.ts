import { ItemUtils } from '#data/item/ItemUtils';
import { getConstantRefValue } from '#data/ref/constants';
import type { TalentInfoVO } from '#features/partners/talent/TalentInfoVO';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { confirmCost } from '#kit/view/ask';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { SuperFactoryPlunderDispatchDialogUI } from '#ui/superFactory/SuperFactoryPlunderDispatchDialog';
import { SuperFactoryProxy } from '../SuperFactoryProxy';
import { SuperFactoryUtil } from '../SuperFactoryUtil';
import type { SuperFactoryPlunderItem } from './item/SuperFactoryPlunderItem';
import { TeamChoice } from './TeamChoice';

type SaveRaiders = (chosen: { readonly talents: readonly number[] }) => void;

const raidsLeft = ({ talentRefId }: TalentInfoVO): number => SuperFactoryProxy.re.raidsLeftOf(talentRefId);
const wasAway = ({ talentRefId }: TalentInfoVO): number =>
  Number(SuperFactoryProxy.re.getTalentPlunderInfo(talentRefId) !== undefined);

/** Dialog for choosing the partners for a raid. The player can also buy a reset of the daily raid limits. */
export class SuperFactoryPlunderDispatchDialog extends view(
  SuperFactoryPlunderDispatchDialogUI,
  eOpenRefId.supper,
  TeamChoice<SuperFactoryPlunderDispatchDialogUI, SaveRaiders>,
) {
  protected override listens(): EventHandlers {
    return {
      // Refresh the partners: a new day resets their raid limits.
      [CmdCode.SuperFactoryInfo]: this.refresh,
      [CmdCode.SuperFactoryPlunderBuyCount]: () => {
        this.refresh();
        gameHooks.showTips(Language.m92);
      },
    };
  }

  protected override onInitUI(): void {
    super.onInitUI();
    const { imgReward, price } = this.ui;
    price.show(ItemUtils.design2itemList(getConstantRefValue('plunderBuyCost'))[0] ?? null);
    imgReward.clickHandler = () => this.buyCount();
  }

  protected override talentSort(): TalentInfoVO[] {
    return SuperFactoryUtil.skilledTalents().sort(
      (a, b) => raidsLeft(b) - raidsLeft(a) || b.power - a.power || wasAway(a) - wasAway(b),
    );
  }

  protected override bestTalents(): readonly TalentInfoVO[] {
    return SuperFactoryUtil.readyRaiders();
  }

  protected override listTalentRenderHandler(cell: SuperFactoryPlunderItem, index: number): void {
    cell.dispatchTalentRefId = this._dispatchTalentRefId;
    cell.setData(this.ui.listTalent.getItem(index).talentRefId);
  }

  protected override refuses(talent: TalentInfoVO): boolean {
    const isTired = raidsLeft(talent) <= 0;
    if (isTired) gameHooks.showTips(Language.w266);
    return isTired;
  }

  protected override _onSave(): void {
    this._selectHandler({ talents: this._dispatchTalentRefId });
    this.destroy();
  }

  private async buyCount(): Promise<void> {
    // Sell a reset of the raid limits only after a raid today. Check again after the confirmation: the day may change.
    const isTired = (): boolean => SuperFactoryProxy.re.getPlunderedCount() > 0;
    const cost = ItemUtils.design2itemList(getConstantRefValue('plunderBuyCost'));
    if (isTired() && !(await confirmCost(cost, Language.m91))) return;
    if (isTired()) void submit(this.ui.imgReward, SuperFactoryProxy.re.sendSuperFactoryPlunderBuyCount);
    else gameHooks.showTips(Language.p741);
  }
}
