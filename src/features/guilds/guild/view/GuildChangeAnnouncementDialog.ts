import { Language } from '#framework/Language';
import { GuildConst } from '../GuildConst';
import { GuildProxy } from '../GuildProxy';
import { type EditableGuildText, GuildChangeTextDialog } from './GuildChangeTextDialog';

export class GuildChangeAnnouncementDialog extends GuildChangeTextDialog {
  static override readonly NAME: string = 'GuildChangeAnnouncementDialog';

  protected get words(): EditableGuildText {
    return {
      sign: GuildConst.GUILD_INFO_CHANGE_TYPE_ANNOUNCEMENT,
      title: Language.guildWords.notice,
      desc: Language.p453,
      now: GuildProxy.re.guildInfoData?.bulletin ?? '',
      least: GuildConst.GUILD_BULLETIN_MIN_LEN,
      most: GuildConst.GUILD_BULLETIN_MAX_LEN,
    };
  }
}
