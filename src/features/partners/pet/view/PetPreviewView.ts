/*
 * Presents a kind of pet from its table row rather than from a pet that the player owns.
 * `updateUI` opens the page with only an `itemRefId`, from which `PetPage` finds the row.
 * `refresh` then fills in the attributes and the state of the gift, and runs again when items,
 * pets or gifts change.
 */
import { ItemUtils } from '#data/item/ItemUtils';
import { RPMgr } from '#data/redpoint/RPMgr';
import { iconAttributes } from '#features/partners/companion/attributeLines';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { PetPreviewViewUI } from '#ui/pet/PetPreviewView';
import { PetProxy } from '../PetProxy';
import type { PetRef } from '../PetRefs';
import type { Pet } from '../PetRules';
import * as rules from '../PetRules';
import { PetPage } from './PetPage';

/** Page about a kind of pet: its attributes without upgrades, and the gift for the first pet of this kind. */
export class PetPreviewView extends view(PetPreviewViewUI, eOpenRefId.pet, PetPage)<
  readonly [type: number, row: PetRef]
> {
  protected readonly others: readonly Pet[] = [];

  protected override listens(): EventHandlers {
    return onAny([CmdCode.ItemBc, CmdCode.PetInfo, CmdCode.PetGift], this.refresh);
  }

  protected override onInitUI(): void {
    super.onInitUI();
    const { btnActiveGift } = this.ui;
    btnActiveGift.clickHandler = () => {
      const { refId } = this.row;
      // The gray button still reacts to taps: without the pet it shows a tip and sends no request.
      if (!PetProxy.re.getPetIsActive(refId)) gameHooks.showTips(Language.languagePet.petNotGet);
      else void submit(btnActiveGift, () => PetProxy.re.requestPetGift(refId));
    };
  }

  protected override updateUI(): void {
    this.open({ itemRefId: this.args[1].refId });
  }

  protected override refresh(): void {
    super.refresh();
    const { ui, row } = this;
    const { re } = PetProxy;
    const [isMet, isTaken] = [re.getPetIsActive(row.refId), re.getPetIsGetActiveGift(row.refId)];
    ui.txtDesc.text = row.desc;
    // No pet is passed, so the attributes are those of the kind itself.
    ui.listNormalAttr.array = iconAttributes(rules.shownAttributes(row.refId));
    // The view has room for one item, so only the first entry of the reward is shown.
    ui.itemActiveGift.setData(ItemUtils.design2itemList(row.activeReward)[0]);
    ui.imgNotActive.visible = !isMet;
    // Three states follow from the two flags: a gray button before the pet is found, an active one
    // while the gift waits, and the "taken" picture instead of the button afterwards.
    ui.btnActiveGift.visible = !isTaken;
    ui.btnActiveGift.gray = !isMet;
    ui.btnActiveGift.label = isMet ? Language.p200 : Language.t47;
    ui.imgActiveTaken.visible = isTaken;
    RPMgr.setIcon(re.isPetCanActive(row.refId), ui.btnActiveGift);
  }
}
