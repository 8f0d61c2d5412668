import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import type { Node } from '#engine/Node';
import { attributeSet } from '#features/partners/companion/attributeSets';
import { showCompanion } from '#features/partners/companion/showCompanion';
import type { AttributeType } from '#features/partners/fight/AttributeRules';
import type { FightAttributionVO } from '#features/partners/fight/FightAttributionVO';
import { FightAttrShowVO } from '#features/partners/fight/FightAttrShowVO';
import { FightAttrUtil } from '#features/partners/fight/FightAttrUtil';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eAttributeType } from '#framework/enums/talents';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { ViewMgr } from '#framework/view/ViewMgr';
import { getLotteryCost } from '#kit/item/getLotteryCost';
import { pushView, submit } from '#kit/view/tap';
import { PetProxy } from './PetProxy';
import { PetRefMgr } from './PetRefs';
import type { Pet } from './PetRules';
import * as rules from './PetRules';

type Maybe<P> = P | null | undefined;

const { minAtk, maxAtk, minHp, maxHp } = eAttributeType;
const ATTACK: readonly number[] = [minAtk, maxAtk];
const HEALTH: readonly number[] = [minHp, maxHp];

function showKind(type: number, kind: number): void {
  const row = PetRefMgr.it.getPetRefById(kind);
  if (row) ViewMgr.it.push('PetPreviewView', [type, row]);
}

/** Helpers for views about pets: attributes, prices, pictures, and functions that open the views. */
export class PetUtil {
  static readonly PetDetailTypeInfo = 0;
  static readonly PetDetailTypeUpgrade = 1;
  static readonly PetDetailTypeInject = 2;
  static readonly PetDetailTypeBreak = 3;
  static readonly PetDetailTypeBook = 4;

  static readonly upgradeItemId = eCURRENCY_INITIAL_TYPE.PetExp;
  static readonly injectItemId = eCURRENCY_INITIAL_TYPE.PetInjectCost;
  static readonly lotteryId = PetProxy.lotteryId;
  static readonly lotteryPoolId = PetProxy.lotteryPoolId;
  static readonly lotteryTicketId = eCURRENCY_INITIAL_TYPE.PET_TICKET;

  // Attributes of pets. Without the argument `pet`, they are those of a pet without upgrades.

  static getPetAttribution = (kind: number, pet?: Maybe<Pet>): FightAttributionVO =>
    attributeSet(rules.attributes(kind, pet));
  static getPetAttrVO = (kind: number, type: AttributeType, pet?: Maybe<Pet>): FightAttrShowVO =>
    PetUtil.getPetAttribution(kind, pet).getAttrVOByType(type);
  static getPetPower = rules.power;

  static getPetAttrChineseName(type: number): string {
    if (ATTACK.includes(type)) return Language.p405;
    return HEALTH.includes(type) ? Language.p406 : FightAttrUtil.type2ChineseName(type);
  }

  /**
   * Removes maximum attack and maximum hit points from a list: pets show only one value for attack and one for hit
   * points.
   */
  static filterAttrMax = (entries: readonly FightAttrShowVO[]): FightAttrShowVO[] =>
    entries.filter(({ attrRefId }) => attrRefId !== maxAtk && attrRefId !== maxHp);

  static getPetAttrShowStr(entry: FightAttrShowVO, asRatio = false): string {
    if (asRatio) return `${entry.tenThousand / 100}%`;
    const isRange = ATTACK.includes(entry.attrRefId) || HEALTH.includes(entry.attrRefId);
    const value = MathUtil.brief(entry.attrNum);
    return isRange ? `${value}-${value}` : FightAttrUtil.getAttrShowValue(entry.attrRefId, entry.attrNum);
  }

  static getPetNextAddAttrShowStr(current: FightAttrShowVO, next: FightAttrShowVO, asRatio = false): string {
    const [value, ratio] = [next.attrNum - current.attrNum, next.tenThousand - current.tenThousand];
    return PetUtil.getPetAttrShowStr(new FightAttrShowVO(current.attrRefId, value, ratio), asRatio);
  }

  // Prices of a pet's levels (`Upgrade`), soul upgrades (`Inject`) and stars (`Break`)

  static getUpgradeCost(kind: number, from: number, to = from + 1): ItemVO | null {
    return to > from ? new ItemVO(PetUtil.upgradeItemId, rules.foodForLevels(kind, from, to)) : null;
  }

  /** Items that the player has spent on the pet's soul so far. */
  static getInjectCost = (id: number | bigint): ItemVO[] =>
    (PetProxy.re.getPetInfoByUniqueId(id)?.injectionInfo?.cost ?? []).map((one) => new ItemVO().server2client(one));

  static getBreakCost = (kind: number, star: number): ItemVO[] => ItemUtils.goods2itemList(rules.starsCost(kind, star));
  static getInjectTableKey = (type: number): string | undefined =>
    rules.SOUL_CAPS[type as keyof typeof rules.SOUL_CAPS];
  static getLotteryCost = getLotteryCost;

  /** Sorts pets for a list: pets that are assigned to a partner come first, then the pets with the highest power. */
  static getCommonSortResult = (a: Pet, b: Pet): number =>
    Number(!a.talentRefId) - Number(!b.talentRefId) ||
    rules.power(b.itemRefId ?? 0, b) - rules.power(a.itemRefId ?? 0, a);

  static putPetIntoContainer(kind: number, box: Node, scale = 1): void {
    showCompanion(box, { skin: PathUtil.getPetPath(kind), width: 260, height: 300 }, scale);
  }

  static showPetDetailView(id: number | bigint, isWorn = false): void {
    const pet = PetProxy.re.getPetInfoByUniqueId(id);
    const row = pet && PetRefMgr.it.getPetRefById(pet.itemRefId);
    if (row) ViewMgr.it.push('PetDetailView', [PetUtil.PetDetailTypeUpgrade, row, pet, isWorn]);
  }

  /** Opens the page about a kind of pet, even if the player has none. `showPetBookView` opens the same page. */
  static showPetPreviewView = (kind: number): void => showKind(PetUtil.PetDetailTypeInfo, kind);
  static showPetBookView = (kind: number): void => showKind(PetUtil.PetDetailTypeBook, kind);

  /**
   * Lets the player choose a pet for a partner, and calls `chosen` with the pet's id. If `isFirst` is true, the buttons
   * say "take along" instead of "replace".
   */
  static showPetSelectView(talent: number, chosen: (id: number) => void, isFirst = false): void {
    ViewMgr.it.push('PetListView', [talent, chosen, isFirst]);
  }

  static selectPetAndEquip(talent: number, control: Node): void {
    const equip = (id: number) => void submit(control, () => PetProxy.re.requestPetPutOnOrTakeOff(talent, id, true));
    PetUtil.showPetSelectView(talent, equip, true);
  }

  /** Sells pets after the player has confirmed the price. */
  static handleSellPet(pets: readonly Pet[], button: Node): void {
    if (pets.length === 0) return;
    const items = pets.map(({ itemRefId }) => new ItemVO(itemRefId ?? 0, 1));
    const sell = () => void submit(button, () => PetProxy.re.requestPetSale(pets.map(({ uniqueId }) => uniqueId ?? 0)));
    const { BtnText, languagePet } = Language;
    pushView(button, 'ItemRecoveryDialog', [
      items,
      sell,
      BtnText.Sell,
      languagePet.petSellMsg,
      languagePet.petSellDesc,
    ]);
  }

  static handleSellPetByOrder(orders: readonly number[], button: Node): void {
    const isMeant = ({ itemRefId }: Pet): boolean =>
      orders.includes(PetRefMgr.it.getPetRefById(itemRefId ?? 0)?.order ?? 0);
    PetUtil.handleSellPet(PetProxy.re.getAllIdlePet().filter(isMeant), button);
  }
}
