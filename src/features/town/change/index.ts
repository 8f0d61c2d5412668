import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { CmdChangeLogType } from '#protocol/net';
import { changeCtrl } from './badges';
import { ChangeProxy } from './ChangeProxy';

const { MoneyType, PowerType } = CmdChangeLogType;

/** Log of the player's gains in power and income, and tips about lost ranks in contests. */
export const changeFeature: Feature = {
  proxies: [ChangeProxy],
  ways: { [eOpenRefId.change]: 'ChangeDialog' },
  badges: [changeCtrl],
  login: { [CmdCode.ChangeLog]: { send: () => Promise.all([PowerType, MoneyType].map(ChangeProxy.re.sendChangeLog)) } },
};
