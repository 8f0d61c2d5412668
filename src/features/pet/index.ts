import { dataHooks } from '#data/hooks';
import { kitHooks } from '#kit/hooks';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { sources } from '../fight/sources';
import { PetProxy } from './PetProxy';
import { PetUtil } from './PetUtil';

export const petFeature: Feature = {
  proxies: [PetProxy],
  login: {
    [CmdCode.PetInfo]: { send: () => PetProxy.re.requestPetInfo() },
    [CmdCode.WishTreeInfo]: { send: () => PetProxy.re.requestPetLotteryInfo() },
  },
  after: {
    [CmdCode.PetReset]: showAnswerReward,
    [CmdCode.PetSale]: showAnswerReward,
    [CmdCode.PetGift]: showAnswerReward,
  },
  plug() {
    kitHooks.showPet = (kind, box) => PetUtil.putPetIntoContainer(kind, box);
    dataHooks.idlePets = (kind) => PetProxy.re.getIdlePetNum(kind);
    sources.talentBonuses.push({ label: 'w36', of: (talent) => PetProxy.re.getPetAttributionVO(talent) });
    sources.talentBonuses.push({ of: () => PetProxy.re.getBookAttributionVO() });
  },
};
