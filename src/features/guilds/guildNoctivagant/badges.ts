import { Badges } from '#data/redpoint/badges';
import type { RPCtrlCollectVO } from '#data/redpoint/RPBaseCtrl';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { NotifyName } from '#framework/facade/NotifyName';
import { CmdRedPointType } from '#protocol/net';
import { GuildNoctivagantProxy } from './GuildNoctivagantProxy';

class GuildNoctivagantCtrl extends Badges {
  /** Lets a server message show or hide the badge, even before the client has loaded the patrol. */
  override collect(): RPCtrlCollectVO {
    const server = {
      [CmdRedPointType.GuildNoctivagant]: ({ show }: { show: boolean }) => this.toggle(show, this.path()),
    };
    return { ...super.collect(), server };
  }
}

/** Badge (red dot) that is shown while the guild's patrol is open and the player hasn't joined it yet. */
export const guildNoctivagantBadge = new GuildNoctivagantCtrl({
  fnId: eOpenRefId.guild,
  below: () => RPPathMgr.p2(RPPathMgr.prePath(eOpenRefId.guild), 'NOCTIVAGANT'),
  on: [NotifyName.Noctivagant_Opening, NotifyName.Noctivagant_Change],
  lights: { '': () => GuildNoctivagantProxy.re.isOpening() && !GuildNoctivagantProxy.re.isJoinActivity() },
});
