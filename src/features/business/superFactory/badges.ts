import { badges } from '#data/redpoint/badges';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { NotifyName } from '#framework/facade/NotifyName';
import { CmdCode } from '#protocol/codes';
import { SuperFactoryState } from '#protocol/net';
import { SuperFactoryProxy } from './SuperFactoryProxy';
import { type SuperFactoryRef, SuperFactoryRefMgr } from './SuperFactoryRefs';
import { FACTORY_TEAM_SIZE } from './SuperFactoryRules';
import { SuperFactoryUtil } from './SuperFactoryUtil';

const nameOf = (refId: number): string => `RP_${refId}`;

export const RPSuperFactoryPath = {
  itemPath: (refId: number): string => RPPathMgr.p2(RPPathMgr.prePath(eOpenRefId.supper), nameOf(refId)),
};

/** Whether the factory shows a badge: goods are ready to collect, or a new production can be started. */
function needsAttention(row: SuperFactoryRef): boolean {
  const { state } = SuperFactoryProxy.re.recordOf(row.refId);
  if (!SuperFactoryUtil.isOpen(row) || state === SuperFactoryState.producing) return false;
  return state === SuperFactoryState.canReceived || SuperFactoryUtil.freeWorkers().length >= FACTORY_TEAM_SIZE;
}

const { SuperFactoryInfo, SuperFactoryStart, SuperFactoryComplete, PlayerBc, TalentList } = CmdCode;

export const superFactoryCtrlFn = badges({
  fnId: eOpenRefId.supper,
  on: [SuperFactoryInfo, SuperFactoryStart, SuperFactoryComplete, PlayerBc, TalentList, NotifyName.FIGHT_ATTR_CHANGE],
  lights: {
    '': () =>
      Object.fromEntries(SuperFactoryRefMgr.it.getAllRefs().map((row) => [nameOf(row.refId), needsAttention(row)])),
  },
});
