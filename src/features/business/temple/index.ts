import { fightSources } from '#features/partners/fight/fightSources';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { godPackBadge, RPTempleCtrl } from './badges';
import { TempleProxy } from './TempleProxy';
import { TempleUtils } from './TempleUtils';

/** Temple of the flower gods. Upgraded gods strengthen partners and raise the income of shops. */
export const templeFeature: Feature = {
  proxies: [TempleProxy],
  ways: { [eOpenRefId.Temple]: 'TempleBuilding' },
  badges: [RPTempleCtrl, godPackBadge],
  login: {
    [CmdCode.FiveGodsDirectBuyInfo]: { send: () => TempleProxy.re.sendFiveGodsDirectBuyInfo() },
    [CmdCode.FiveGodsInfo]: { send: () => TempleProxy.re.sendFiveGodsInfo() },
  },
  after: { [CmdCode.FiveGodsDirectBuyPayBc]: showAnswerReward },
  plug() {
    fightSources.income.push({
      label: 'w192',
      money: () => TempleUtils.allTempleSkillProp()[0],
      ratio: () => TempleUtils.allTempleSkillProp()[1],
    });
    fightSources.talentBonuses.push({ label: 'w192', of: () => TempleUtils.allTempleProp() });
  },
};
