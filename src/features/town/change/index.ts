import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { CmdChangeLogType } from '#protocol/net';
import { changeCtrl } from './badges';
import { ChangeProxy } from './ChangeProxy';

const { MoneyType, PowerType } = CmdChangeLogType;

export const changeFeature: Feature = {
  proxies: [ChangeProxy],
  ways: { [eOpenRefId.change]: 'ChangeDialog' },
  badges: [changeCtrl],
  login: { [CmdCode.ChangeLog]: { send: () => Promise.all([PowerType, MoneyType].map(ChangeProxy.re.sendChangeLog)) } },
};
