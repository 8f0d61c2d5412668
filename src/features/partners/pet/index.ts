/*
 * Connects pets to the rest of the client. The feature object declares screens, badges, login
 * requests and reactions to answers, while `plug` fills hooks and lists that other modules own.
 * Through these, shared item, partner and fight code reaches `PetProxy` and `PetUtil` without
 * importing them here.
 */
import { dataHooks } from '#data/hooks';
import { companionSlots } from '#features/partners/companion/companionSlots';
import { fightSources } from '#features/partners/fight/fightSources';
import { RPTalentPath } from '#features/partners/talent/RPTalentPath';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eITEM_TYPE } from '#framework/enums/items';
import { ViewMgr } from '#framework/view/ViewMgr';
import { kitHooks } from '#kit/hooks';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { petBookBadges, petCtrl, RPTalentPetCtrl } from './badges';
import { PetProxy } from './PetProxy';
import { PetUtil } from './PetUtil';

/** Pets, which strengthen partners: hatching them from eggs, upgrading them, and completing the pet book. */
export const petFeature: Feature = {
  proxies: [PetProxy],
  ways: {
    [eOpenRefId.pet]: 'PetBag',
    [eOpenRefId.petLottery]: 'PetLotteryView',
  },
  badges: [petCtrl, petBookBadges, ...Object.values(RPTalentPetCtrl)],
  login: {
    [CmdCode.PetInfo]: { send: () => PetProxy.re.requestPetInfo() },
    [CmdCode.WishTreeInfo]: { send: () => PetProxy.re.requestPetLotteryInfo() },
  },
  after: {
    [CmdCode.PetReset]: showAnswerReward,
    [CmdCode.PetSale]: showAnswerReward,
    [CmdCode.PetGift]: showAnswerReward,
    // The success view depends on `hasNewSoul`, so other injections open nothing. A new star has
    // no such condition.
    [CmdCode.PetInject]: ({ uniqueId }) => PetProxy.re.hasNewSoul && ViewMgr.it.push('PetInjectSucView', uniqueId),
    [CmdCode.PetBreak]: ({ uniqueId }) => ViewMgr.it.push('PetBreakSucView', uniqueId),
  },
  // Assignments can be repeated harmlessly, but the `push` calls below append, so a second run
  // would list the pet bonuses twice.
  plug() {
    kitHooks.showPet = (kind, box) => PetUtil.putPetIntoContainer(kind, box);
    dataHooks.itemScreens.set(eITEM_TYPE.pet, ({ itemRefId }) => PetUtil.showPetPreviewView(itemRefId));
    dataHooks.idlePets = (kind) => PetProxy.re.getIdlePetNum(kind);
    companionSlots.boxPet = {
      fnId: eOpenRefId.pet,
      icon: 'ui/kit/icon/paw.png',
      badge: RPTalentPath.talentOnBattlePetPath,
      // Yields 0 for a partner without a pet.
      kindOf: (talent) => PetProxy.re.getPetInfoByTalentId(talent)?.itemRefId ?? 0,
      draw: PetUtil.putPetIntoContainer,
      // The pet's detail view opens with `isWorn` set; an empty slot leads to the selection list,
      // and the chosen pet is equipped at once.
      open(talent, control) {
        const pet = PetProxy.re.getPetInfoByTalentId(talent);
        if (pet) PetUtil.showPetDetailView(pet.uniqueId, true);
        else PetUtil.selectPetAndEquip(talent, control);
      },
      // Waits for the request to finish, so callers can await the removal. Without a pet, nothing
      // is sent.
      async takeBack(talent) {
        const pet = PetProxy.re.getPetInfoByTalentId(talent);
        if (pet) await PetProxy.re.requestPetPutOnOrTakeOff(talent, pet.uniqueId, false);
      },
    };
    fightSources.talentBonuses.push({ label: 'w36', of: (talent) => PetProxy.re.getPetAttributionVO(talent) });
    // Ignores the partner it is asked about: book bonuses apply to each one, even without a pet.
    fightSources.talentBonuses.push({ of: () => PetProxy.re.getBookAttributionVO() });
  },
};
