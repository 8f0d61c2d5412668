import { ServerBadge } from '#data/redpoint/ServerBadge';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdRedPointType } from '#protocol/net';

/** Shows that a reward can be claimed. The server sends it, so it appears before the view is opened. */
export const guildMassCtrl = new ServerBadge(eOpenRefId.guildMass, CmdRedPointType.DyGuildTask);
