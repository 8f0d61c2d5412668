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

/** Whether the player has opened the egg lottery today while having ten tickets. The badge is hidden then. */
const sawTenTickets = (): boolean => PlayerProxy.re.isTempDataOfToday(TEMP_DATA_KEY.PET_LOTTERY_10RP);

/** Badges for a free egg and for ten tickets. The paths of `petBookCtrl` and `petYardPath` are below this one. */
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

/** Badge for pages of the pet book that can be activated, and gifts of new pets. */
export const petBookCtrl = badges({
  fnId: eOpenRefId.pet,
  below: () => petCtrl.path(),
  on: [PetInfo, PetGift, PetActive],
  lights: { Book: () => PetProxy.re.hasAnyBookCanActive() || PetProxy.re.hasAnyPetCanActive() },
});

/** Badge path of the yard, or of one pet in it. */
export const petYardPath = (...pet: readonly [id: number | bigint] | readonly []): string =>
  petCtrl.path('Item', ...pet.map(longToNumber));

// Pets of the line-up

const LINE_UP: readonly Name[] = [TalentList, TalentOnBattle, TalentOnBattleBc, TalentReset];
const PETS: readonly Name[] = [PetInfo, PetLevelUp, PetInject, PetBreak, PetReset, PetPutOnOrTakeOff, PetSale];

const petOf = ({ onBattle, talentRefId }: TalentInfoVO): CmdPetInfoVO | null =>
  onBattle ? PetProxy.re.getPetInfoByTalentId(talentRefId) : null;
const orderOf = (pet: CmdPetInfoVO): number => PetRefMgr.it.getPetRefById(pet.itemRefId)?.order ?? 0;

/** Badges for an upgrade that pets of the line-up can get, on the partner's page and in the yard. */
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
        return [RPPathMgr.p2(petYardPath(pet.uniqueId), name), ready.has(pet)];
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

/** Stars are suggested only when all partners in the line-up have a pet, and for pets of the lowest quality first. */
function canBreak(pet: CmdPetInfoVO): boolean {
  const lineUp = TalentProxy.re.getTypeTalentInfoVOs(true).map(petOf);
  if (lineUp.includes(null) || lineUp.some((one) => orderOf(one!) < orderOf(pet))) return false;
  const [cost] = ItemUtils.design2itemList(PetStarRefMgr.it.getPetStarRef(pet.itemRefId, pet.breakLevel)?.cost);
  return cost !== undefined && PetProxy.re.getMaterialNum(pet, cost.itemRefId) >= cost.count;
}

const canFeed = ({ itemRefId: kind, level }: CmdPetInfoVO): boolean =>
  level < rules.levelCap(kind) && ItemUtils.getResItemNum(rules.FOOD) >= rules.levelsCost(kind, level, level + 1);

/** Badges for upgrades of the line-up's pets. */
export const RPTalentPetCtrl = {
  injectFn: upgradeBadges('Inject', { items: [PetUtil.injectItemId] }, canInject),
  breakFn: upgradeBadges('Break', { itemTypes: [eITEM_TYPE.pet] }, canBreak),
  upgradeFn: upgradeBadges('Upgrade', { items: [PetUtil.upgradeItemId] }, canFeed),
  /** A free pet has more power than the partner's own, or the partner has none. */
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
