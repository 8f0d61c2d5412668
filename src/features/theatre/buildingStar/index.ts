import { ItemUtils } from '#data/item/ItemUtils';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { StringUtil } from '#framework/util/StringUtil';
import { ViewMgr } from '#framework/view/ViewMgr';
import { kitHooks } from '#kit/hooks';
import { showAnswerRewardTips, UIHelper } from '#kit/UIHelper';
import { viewCloserUnless } from '#kit/view/viewCloserUnless';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { openBackstage, showPlayResult, showRoleOffer, showSeasonEnd, showTroupePopup } from './arrivals';
import { BuildingStarProxy } from './BuildingStarProxy';
import { BuildingStarPlayBuffRefMgr } from './BuildingStarRefs';
import { BUILDING_STAR_TI_LI } from './BuildingStarRules';
import { BuildingStarUtil } from './BuildingStarUtil';
import { buildingStarCtrl } from './badges';

/** Id of the navigation target that opens the theatre's backstage area. */
const BACKSTAGE = 11902;

const fnId = eOpenRefId.BuildingStar;

/** Theatre troupe: in each season, players audition for roles, perform plays and take rest breaks. */
export const buildingStarFeature: Feature = {
  proxies: [BuildingStarProxy],
  ways: {
    [eOpenRefId.BuildingStar]: 'BuildingStarMainView',
    [BACKSTAGE]: openBackstage,
  },
  popups: { buildingStar: showTroupePopup },
  badges: [buildingStarCtrl],
  login: {
    [CmdCode.BuildingStarInfo]: { fnId, send: () => BuildingStarProxy.re.sendBuildingStarInfo() },
    [CmdCode.BuildingStarRankTopHistory]: {
      fnId,
      send: () => BuildingStarProxy.re.sendBuildingStarRankTopHistoryReq(),
    },
    [CmdCode.BuildingStarTaskInfo]: { fnId, send: () => BuildingStarProxy.re.sendBuildingStarTaskInfoReq() },
    [CmdCode.BuildingStarCastInfo]: { fnId, send: () => BuildingStarProxy.re.sendBuildingStarCastInfo() },
    [CmdCode.BuildingStarRestInfo]: { fnId, send: () => BuildingStarProxy.re.sendBuildingStarRestInfoReq() },
  },
  after: {
    [CmdCode.BuildingStarCastProcess](answer) {
      showAnswerRewardTips(answer);
      UIHelper.showTipsItemRewards(ItemUtils.server2itemList(answer.cost), '-');
      for (const id of answer.buffIds) {
        const buff = BuildingStarPlayBuffRefMgr.it.getBuildingStarPlayBuffRefById(id);
        if (buff) gameHooks.showTips(StringUtil.format(buff.desc, `${buff.effect}%`));
      }
    },
    ...onAny([CmdCode.BuildingStarAuditionResultBc, NotifyName.BUILDING_STAR_OPEN_AUDITION], showRoleOffer),
    [CmdCode.BuildingStarCastEndBc]: showPlayResult,
    [CmdCode.BuildingStarTaskReward]: showAnswerRewardTips,
    [CmdCode.BuildingStarRankReward]: showAnswerRewardTips,
    [CmdCode.BuildingStarLevelReward]: showAnswerRewardTips,
    [CmdCode.BuildingStarSeasonTaskReward]: showAnswerRewardTips,
    [CmdCode.BuildingStarLevelUp]: () => ViewMgr.it.push('BuildingStarCoffeeTablePromoteDialog'),
    [CmdCode.BuildingStarRest]: ({ refId, reward }) =>
      ViewMgr.it.push('BuildingStarTangquanShowDialog', [refId, reward]),
    [CmdCode.BuildingStarRankEndBc]: showSeasonEnd,
  },
  refused: {
    // Close the dressing view if the audition or the season has ended while the player chose an outfit.
    [CmdCode.BuildingStarAuditionStart]: viewCloserUnless(
      'DressMainView',
      ({ auditionId }) => BuildingStarProxy.re.buildingStarMainVO.getAuditionTwoId() === auditionId,
    ),
    [CmdCode.BuildingStarCastBattle]: viewCloserUnless(
      'DressMainView',
      () => BuildingStarProxy.re.buildingStarMainVO.isPlaying,
    ),
    // Reload friends and invitations after a refusal: the list on the screen is probably outdated.
    [CmdCode.BuildingStarRestInvite]: () => BuildingStarProxy.re.sendBuildingStarRestInfoReq(),
    [CmdCode.BuildingStarRestInviteRevoke]: () => BuildingStarProxy.re.sendBuildingStarRestInfoReq(),
    [CmdCode.BuildingStarRestDealWithInvite]: () => BuildingStarProxy.re.sendBuildingStarRestInfoReq(),
  },
  plug() {
    kitHooks.counterTaps.set(BUILDING_STAR_TI_LI, () => void BuildingStarUtil.buyTiLiDialog());
  },
};
