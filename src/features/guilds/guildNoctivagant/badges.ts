import { Badges } from '#data/redpoint/badges';
import type { RPCtrlCollectVO } from '#data/redpoint/RPBaseCtrl';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { NotifyName } from '#framework/facade/NotifyName';
import { CmdRedPointType } from '#protocol/net';
import { GuildNoctivagantProxy } from './GuildNoctivagantProxy';

class GuildNoctivagantCtrl extends Badges {
  /** The server may light it before anything else is known of the night. */
  override collect(): RPCtrlCollectVO {
    const server = {
      [CmdRedPointType.GuildNoctivagant]: ({ show }: { show: boolean }) => this.toggle(show, this.path()),
    };
    return { ...super.collect(), server };
  }
}

/** The street is open tonight, and she hasn't come yet. */
export const guildNoctivagantCtrl = new GuildNoctivagantCtrl({
  fnId: eOpenRefId.guild,
  below: () => RPPathMgr.p2(RPPathMgr.prePath(eOpenRefId.guild), 'NOCTIVAGANT'),
  on: [NotifyName.Noctivagant_Opening, NotifyName.Noctivagant_Change],
  lights: { '': () => GuildNoctivagantProxy.re.isOpening() && !GuildNoctivagantProxy.re.isJoinActivity() },
});
