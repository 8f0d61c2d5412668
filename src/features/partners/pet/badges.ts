import { ItemUtils } from '#data/item/ItemUtils';
import { PlayerProxy } from '#data/player/PlayerProxy';
import { badges } from '#data/redpoint/badges';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { eRpSkinType } from '#data/redpoint/RPTree';
import { RPTalentPath } from '#features/partners/talent/RPTalentPath';
import type { TalentInfoVO } from '#features/partners/talent/TalentInfoVO';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eITEM_TYPE } from '#framework/enums/items';
import { TEMP_DATA_KEY } from '#framework/enums/TEMP_DATA_KEY';
import type { Name } from '#framework/facade/EventMap';
import { longToNumber } from '#framework/util/longToNumber';
import { CmdCode } from '#protocol/codes';
import type { CmdPetInfoVO } from '#protocol/net';
import { PetProxy } from './PetProxy';
import { PetRefMgr, PetStarRefMgr } from './PetRefs';
import * as rules from './PetRules';
import { PetUtil } from './PetUtil';

const { PetInfo, PetLevelUp, PetInject, PetBreak, PetReset, PetPutOnOrTakeOff, PetSale, PetGift, PetActive } = CmdCode;
const { TalentList, TalentOnBattle, TalentOnBattleBc, TalentReset } = CmdCode;
const { DIAMONDS, PET_TICKET } = eCURRENCY_INITIAL_TYPE;

/**
 * Whether the player has opened the egg lottery today with ten or more tickets. If so, the badge `Ten` stays hidden.
 */
const sawTenTickets = (): boolean => PlayerProxy.re.isTempDataOfToday(TEMP_DATA_KEY.PET_LOTTERY_10RP);

/**
 * Badges of the egg lottery: for a free egg, and for enough tickets for ten eggs. The lottery's building in the city
 * also shows a badge while the pet book or the pet list has one.
 */
export const petCtrl = badges({
  fnId: eOpenRefId.petLottery,
  on: [CmdCode.WishTreeInfo, CmdCode.WishTree, CmdCode.PlayerSaveTempData, CmdCode.PlayerGetTempData],
  items: [DIAMONDS, PET_TICKET],
  everySecond: true,
  lights: {
    One: () => PetProxy.re.hasPetFreeLottery(),
    Ten: () => PetProxy.re.hasTenTicket() && !sawTenTickets(),
  },
});

/** Badge of the pet book, shown if the player can activate a page or claim the gift for a new kind of pet. */
export const petBookBadges = badges({
  fnId: eOpenRefId.pet,
  below: () => petCtrl.path(),
  on: [PetInfo, PetGift, PetActive],
  lights: { Book: () => PetProxy.re.hasAnyBookCanActive() || PetProxy.re.hasAnyPetCanActive() },
});

/** Path of the badge on buttons that open the pet list. With a pet's id, path of the badge on that pet in the list. */
export const petListBadgePath = (...pet: readonly [id: number | bigint] | readonly []): string =>
  petCtrl.path('Item', ...pet.map(longToNumber));

// Badges for pets of partners in the battle line-up, and the events that update these badges

const LINE_UP: readonly Name[] = [TalentList, TalentOnBattle, TalentOnBattleBc, TalentReset];
const PETS: readonly Name[] = [PetInfo, PetLevelUp, PetInject, PetBreak, PetReset, PetPutOnOrTakeOff, PetSale];

const petOf = ({ onBattle, talentRefId }: TalentInfoVO): CmdPetInfoVO | null =>
  onBattle ? PetProxy.re.getPetInfoByTalentId(talentRefId) : null;
const orderOf = (pet: CmdPetInfoVO): number => PetRefMgr.it.getPetRefById(pet.itemRefId)?.order ?? 0;

/**
 * Creates the badges for one kind of pet upgrade. If a pet can be upgraded and its partner is in the battle line-up,
 * they appear on the partner's page and in the pet list.
 */
function upgradeBadges(
  name: string,
  news: { readonly items?: readonly number[]; readonly itemTypes?: readonly number[] },
  canTake: (pet: CmdPetInfoVO) => boolean,
) {
  return badges({
    ...news,
    fnId: eOpenRefId.pet,
    on: [...LINE_UP, ...PETS],
    skin: eRpSkinType.upType,
    lights() {
      const ready = new Set<CmdPetInfoVO>();
      const partners = TalentProxy.re.talentInfoVOs.map((talent): [string, boolean] => {
        const pet = petOf(talent);
        const isLit = pet !== null && canTake(pet);
        if (isLit) ready.add(pet);
        return [RPPathMgr.p2(RPTalentPath.talentOnBattlePetPath(talent.talentRefId), name), isLit];
      });
      const yard = PetProxy.re.getAllPet().map((pet): [string, boolean] => {
        return [RPPathMgr.p2(petListBadgePath(pet.uniqueId), name), ready.has(pet)];
      });
      return [...partners, ...yard];
    },
  });
}

function canInject(pet: CmdPetInfoVO): boolean {
  const { re } = PetProxy;
  const soul = rules.soulOf(pet);
  if (!soul || re.isInjectLevelMax(pet)) return false;
  if (!re.isInjectNeedAttrFull(pet)) return ItemUtils.isCostEnough(soul.cost);
  return re.isInjectUpNeedUpgradeLevelEnough(pet) && ItemUtils.isCostEnough(soul.costNext);
}

/**
 * Whether to show the badge for a new star of `pet`. The player must be able to pay, and each partner in the battle
 * line-up must have a pet of at least the same quality.
 */
function canBreak(pet: CmdPetInfoVO): boolean {
  const lineUp = TalentProxy.re.getTypeTalentInfoVOs(true).map(petOf);
  if (lineUp.includes(null) || lineUp.some((one) => orderOf(one!) < orderOf(pet))) return false;
  const [cost] = ItemUtils.design2itemList(PetStarRefMgr.it.getPetStarRef(pet.itemRefId, pet.breakLevel)?.cost);
  return cost !== undefined && PetProxy.re.getMaterialNum(pet, cost.itemRefId) >= cost.count;
}

const canFeed = ({ itemRefId: kind, level }: CmdPetInfoVO): boolean =>
  level < rules.maxPetLevel(kind) &&
  ItemUtils.getResItemNum(rules.PET_FOOD) >= rules.foodForLevels(kind, level, level + 1);

/** Badges for pets of partners in the battle line-up: one for each kind of upgrade, and one for a better pet. */
export const RPTalentPetCtrl = {
  injectFn: upgradeBadges('Inject', { items: [PetUtil.injectItemId] }, canInject),
  breakFn: upgradeBadges('Break', { itemTypes: [eITEM_TYPE.pet] }, canBreak),
  upgradeFn: upgradeBadges('Upgrade', { items: [PetUtil.upgradeItemId] }, canFeed),
  /** Appears on partners in the line-up who could get a stronger pet, or who have none although one is available. */
  battleFn: badges({
    fnId: eOpenRefId.pet,
    on: [...LINE_UP, ...PETS],
    itemTypes: [eITEM_TYPE.pet],
    lights: () =>
      TalentProxy.re.talentInfoVOs.map((talent) => {
        const pet = petOf(talent);
        const isLit = pet ? PetProxy.re.isHaveStrongerPet(pet.uniqueId) : PetProxy.re.hasUnclaimedPet();
        const path = RPTalentPath.talentOnBattlePetPath(talent.talentRefId);
        return [RPPathMgr.p2(path, RPPathMgr.None), talent.onBattle && isLit];
      }),
  }),
};
