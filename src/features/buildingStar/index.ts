/*
 * Plugs the star feature into the platform: its proxy, its badge, the requests listed for login,
 * the reactions to answers and the tap on a currency counter. Each `login` entry pairs a message
 * code with the function that sends its request. Each `after` entry receives the answer to its
 * code and shows what the player gained from it.
 */
import { ItemUtils } from '#data/item/ItemUtils';
import { gameHooks } from '#framework/hooks';
import { StringUtil } from '#framework/util/StringUtil';
import { kitHooks } from '#kit/hooks';
import { UIHelper } from '#kit/UIHelper';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import type { CmdItemVO } from '#protocol/net';
import { BuildingStarProxy } from './BuildingStarProxy';
import { BuildingStarPlayBuffRefMgr } from './BuildingStarRefs';
import { BUILDING_STAR_TI_LI } from './BuildingStarRules';
import { BuildingStarUtil } from './BuildingStarUtil';
import { buildingStarCtrl } from './badges';

/**
 * Asks only for a `reward` field, so answers of different types can share this handler.
 */
const tipRewards = ({ reward }: { readonly reward: readonly CmdItemVO[] }): void =>
  UIHelper.showTipsItemRewards(ItemUtils.server2itemList(reward));

export const buildingStarFeature: Feature = {
  proxies: [BuildingStarProxy],
  badges: [buildingStarCtrl],
  login: {
    [CmdCode.BuildingStarInfo]: { send: () => BuildingStarProxy.re.sendBuildingStarInfo() },
    [CmdCode.BuildingStarRankTopHistory]: { send: () => BuildingStarProxy.re.sendBuildingStarRankTopHistoryReq() },
    [CmdCode.BuildingStarTaskInfo]: { send: () => BuildingStarProxy.re.sendBuildingStarTaskInfoReq() },
    [CmdCode.BuildingStarCastInfo]: { send: () => BuildingStarProxy.re.sendBuildingStarCastInfo() },
    [CmdCode.BuildingStarRestInfo]: { send: () => BuildingStarProxy.re.sendBuildingStarRestInfoReq() },
  },
  after: {
    // Shows the gains first, then the cost with a minus sign, then a tip for each buff.
    [CmdCode.BuildingStarCastProcess](answer) {
      tipRewards(answer);
      UIHelper.showTipsItemRewards(ItemUtils.server2itemList(answer.cost), '-');
      for (const id of answer.buffIds) {
        const buff = BuildingStarPlayBuffRefMgr.it.getBuildingStarPlayBuffRefById(id);
        // The effect goes into the description as a percentage, so 20 becomes "20%". Ids without a
        // config row show nothing.
        if (buff) gameHooks.showTips(StringUtil.format(buff.desc, `${buff.effect}%`));
      }
    },
    [CmdCode.BuildingStarTaskReward]: tipRewards,
    [CmdCode.BuildingStarRankReward]: tipRewards,
    [CmdCode.BuildingStarLevelReward]: tipRewards,
    [CmdCode.BuildingStarSeasonTaskReward]: tipRewards,
  },
  plug() {
    kitHooks.counterTaps.set(BUILDING_STAR_TI_LI, () => void BuildingStarUtil.buyTiLiDialog());
  },
};
