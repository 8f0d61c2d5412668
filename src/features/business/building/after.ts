import { dataHooks } from '#data/hooks';
import { ItemUtils } from '#data/item/ItemUtils';
import { TaskProxy } from '#features/town/task/TaskProxy';
import { eBUILDING_INDUSTRY_STATE } from '#framework/enums/buildings';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import type { EventHandlers } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { DialogViewManager } from '#framework/view/DialogViewManager';
import { ViewMgr } from '#framework/view/ViewMgr';
import { whenIdle } from '#framework/view/whenIdle';
import { CmdCode } from '#protocol/codes';
import { type CmdBuildingLevelUpRspMsg, type CmdItemVO, TaskState } from '#protocol/net';
import { BuildingProxy } from './BuildingProxy';
import { LeafEvent } from './LeafEvent';

/** Shows dialogs, tips and rewards after messages from the server about the shops. */
export const afterShopMessages: EventHandlers = {
  [CmdCode.UnlockIndustry]({ industry }) {
    ViewMgr.it.popByName('BuildingBuildlDialog');
    if (industry?.baseInfo) ViewMgr.it.push('BuildingBuySucDialog', [industry.baseInfo.refId, 'BuildingProxy']);
  },
  [CmdCode.BuildingLevelUp]: showLevelUp,
  [CmdCode.ResetIndustry]: ({ reward }) => showAny(reward),
  // Announce a shop for sale only when this doesn't interrupt the player, and no main task has an unclaimed reward.
  [CmdCode.IndustryInfoCanUnlockBc]: ({ buildingRefId }) =>
    BuildingProxy.re.getIndustryInfoVO(buildingRefId) &&
    whenIdle(
      () =>
        BuildingProxy.re.isShowIndustryInfoCanUnlock &&
        ViewMgr.it.isFree &&
        TaskProxy.re.getFirstMainTask()?.state !== TaskState.Achieved,
      () => {
        // The player may have bought the shop while this announcement was waiting.
        const { state } = BuildingProxy.re.getIndustryInfoVO(buildingRefId)!;
        if (state === eBUILDING_INDUSTRY_STATE.canUnlock) ViewMgr.it.push('IndustryUnlockTips', buildingRefId);
      },
      'shop for sale',
    ),
  [CmdCode.BuildingRandomEventComplete]({ reward, success, chooseRefId }) {
    const ended = BuildingProxy.re.getEnded();
    if (ended instanceof LeafEvent) ended.openReward(reward, success, chooseRefId);
    else if (ended) dataHooks.showReward(ItemUtils.server2itemList(reward));
  },
  [CmdCode.BuildingRandomEventOneKey]: ({ reward }) => showAny(reward),
};

function showLevelUp({ info, reward }: CmdBuildingLevelUpRspMsg): void {
  if (info && BuildingProxy.re.getIndustryInfoVO(info.refId)) {
    const { profitBefore } = BuildingProxy.re;
    DialogViewManager.ins().push('BuildingExtensionSucDialog', [info.refId, info.level - 1, profitBefore]);
  }
  const isRenown = ({ itemRefId }: CmdItemVO): boolean => itemRefId === eCURRENCY_INITIAL_TYPE.RENOWN;
  for (const { itemName, count } of ItemUtils.server2itemList(reward.filter(isRenown))) {
    gameHooks.showTips(`${itemName}+${count}`);
  }
  showAny(reward.filter((item) => !isRenown(item)));
}

function showAny(reward: readonly CmdItemVO[]): void {
  if (reward.length > 0) dataHooks.showReward(ItemUtils.server2itemList(reward));
}
