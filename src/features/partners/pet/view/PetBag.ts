import { RPMgr } from '#data/redpoint/RPMgr';
import type { Node } from '#engine/Node';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { view } from '#framework/view/view';
import { featureTarget } from '#kit/cell/Spot';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import type { CmdPetInfoVO } from '#protocol/net';
import { PetBagViewUI } from '#ui/pet/PetBagView';
import { petBookBadges } from '../badges';
import { PetProxy } from '../PetProxy';
import { PetRefMgr } from '../PetRefs';
import * as rules from '../PetRules';
import { PetUtil } from '../PetUtil';

const ORDERS = [1, 2, 3, 4];
const { languagePet } = Language;

/** List of the player's pets on two tabs: pets that are assigned to partners, and pets without a partner. */
export class PetBag extends view(PetBagViewUI, eOpenRefId.pet) {
  static override readonly NAME: string = 'PetBag';

  protected override listens(): EventHandlers {
    const { PetInfo, PetBreak, PetLevelUp, PetInject, PetSale, PetReset, PetPutOnOrTakeOff } = CmdCode;
    return onAny([PetInfo, PetBreak, PetLevelUp, PetInject, PetSale, PetReset, PetPutOnOrTakeOff], this.refresh);
  }

  protected override onInitUI(): void {
    const { ui } = this;
    ui.list.tapHandler = ({ uniqueId }: CmdPetInfoVO) => PetUtil.showPetDetailView(uniqueId, this.isWorn);
    ui.btnBook.clickHandler = () => pushView(ui.btnBook, 'PetBookView');
    ui.btnShop.clickHandler = (tap) => featureTarget(eOpenRefId.petLottery).enter(tap);
    ui.btnSellPet.clickHandler = () => this.sell(ui.btnSellPet);
    RPMgr.setNode(ui.btnBook, petBookBadges.path('Book'));
    ui.tab.selectHandler = () => this.refresh();
    ui.tab.selectedIndex = 0;
  }

  private get isWorn(): boolean {
    return this.ui.tab.selectedIndex === 0;
  }

  private refresh(): void {
    const { ui, isWorn } = this;
    const pets = PetProxy.re.getWearPet(isWorn);
    ui.list.array = pets;
    const none = isWorn ? languagePet.noneWithPartners : languagePet.noPet;
    ui.imgEmpty.text = PetProxy.re.getAllPet().length > 0 ? none : languagePet.noneYet;
    ui.imgTotal.visible = isWorn;
    ui.lblTotal.text = MathUtil.brief(pets.reduce((sum, pet) => sum + rules.power(pet.itemRefId, pet), 0));
  }

  private sell(button: Node): void {
    const idle = PetProxy.re.getAllIdlePet().map(({ itemRefId }) => PetRefMgr.it.getPetRefById(itemRefId)?.order);
    const counts = ORDERS.map((order) => idle.filter((one) => one === order).length);
    pushView(button, 'ItemSelectOrderDialog', [
      counts,
      (orders: number[]) => PetUtil.handleSellPetByOrder(orders, button),
    ]);
  }
}
