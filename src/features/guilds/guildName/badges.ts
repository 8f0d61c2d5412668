import { badges } from '#data/redpoint/badges';
import { GuildProxy } from '#features/guilds/guild/GuildProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { CmdMemberType, TaskState } from '#protocol/net';
import { GuildNameProxy } from './GuildNameProxy';
import { eAffixTaskType } from './NameRules';

const { DyGuildNameInfo, DyGuildNameReward, DyGuildNameBc, DyGuildNameRewardBc, DyGuildNameChangeAffix } = CmdCode;

const canChooseAffix = (): boolean =>
  GuildNameProxy.re.inActivityTime &&
  GuildNameProxy.re.prefixName === '' &&
  GuildProxy.re.powerType === CmdMemberType.PRESIDENT;

export const guildNameCtrl = badges({
  fnId: eOpenRefId.guildName,
  on: [
    DyGuildNameInfo,
    DyGuildNameReward,
    DyGuildNameBc,
    DyGuildNameRewardBc,
    DyGuildNameChangeAffix,
    CmdCode.GuildInfo,
    CmdCode.GuildMemberTypeBc,
    CmdCode.GuildExit,
  ],
  lights: {
    '': () =>
      Object.fromEntries(
        GuildNameProxy.re
          .getTaskInfoList()
          .map((task) => [`type${task.type}.ref${task.getRef().refId}`, task.getStatus() === TaskState.Achieved]),
      ),
    [`type${eAffixTaskType.names}`]: () => ({ prefix: canChooseAffix() }),
  },
});

/** Paths of the activity's badges (red dots): for its view, tabs and tasks, and the button to choose the affix. */
export const RPGuildNamePath = {
  basePath: (): string => guildNameCtrl.path(),
  typePath: (type: number): string => guildNameCtrl.path(`type${type}`),
  itemPath: (type: number, refId: number): string => guildNameCtrl.path(`type${type}`, `ref${refId}`),
  prefixPath: (): string => guildNameCtrl.path(`type${eAffixTaskType.names}`, 'prefix'),
};
