import { badges } from '#data/redpoint/badges';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { SuperFactoryState } from '#protocol/net';
import { SuperFactoryProxy } from './SuperFactoryProxy';
import { type SuperFactoryRef, SuperFactoryRefMgr } from './SuperFactoryRefs';
import { SuperFactoryUtil } from './SuperFactoryUtil';

const nameOf = (refId: number): string => `RP_${refId}`;

/** Where the badge of each factory hangs. */
export const RPSuperFactoryPath = {
  itemPath: (refId: number): string => RPPathMgr.p2(RPPathMgr.prePath(eOpenRefId.supper), nameOf(refId)),
};

/** Nothing is made there, or what was made waits. */
const calls = (row: SuperFactoryRef): boolean =>
  SuperFactoryUtil.isOpen(row) && SuperFactoryProxy.re.recordOf(row.refId).state !== SuperFactoryState.producing;

const { SuperFactoryInfo, SuperFactoryStart, SuperFactoryComplete, PlayerBc } = CmdCode;

export const superFactoryCtrlFn = badges({
  fnId: eOpenRefId.supper,
  on: [SuperFactoryInfo, SuperFactoryStart, SuperFactoryComplete, PlayerBc],
  lights: {
    '': () => Object.fromEntries(SuperFactoryRefMgr.it.getAllRefs().map((row) => [nameOf(row.refId), calls(row)])),
  },
});
