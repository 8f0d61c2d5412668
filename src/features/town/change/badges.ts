import { badges } from '#data/redpoint/badges';
import { eRpSkinType } from '#data/redpoint/RPTree';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { NotifyName } from '#framework/facade/NotifyName';
import { CmdChangeLogType } from '#protocol/net';
import { ChangeProxy } from './ChangeProxy';

const { MoneyType, PowerType } = CmdChangeLogType;

/** Badges for unread entries in the log of power and income gains, one for each tab. */
export const changeCtrl = badges({
  fnId: eOpenRefId.change,
  on: [NotifyName.ChangeMsg],
  skin: eRpSkinType.newType,
  lights: { [PowerType]: () => ChangeProxy.re.isNew(PowerType), [MoneyType]: () => ChangeProxy.re.isNew(MoneyType) },
});
