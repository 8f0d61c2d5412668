import { Language } from '#framework/Language';
import { GuildConst } from '../GuildConst';
import { GuildProxy } from '../GuildProxy';
import { type EditableGuildText, GuildChangeTextDialog } from './GuildChangeTextDialog';

export class GuildChangeDeclarationDialog extends GuildChangeTextDialog {
  static override readonly NAME: string = 'GuildChangeDeclarationDialog';

  protected get words(): EditableGuildText {
    return {
      sign: GuildConst.GUILD_INFO_CHANGE_TYPE_DECLARATION,
      title: Language.guildWords.declaration,
      desc: Language.p455,
      now: GuildProxy.re.guildInfoData?.baseInfo?.declaration ?? '',
      least: GuildConst.GUILD_DECLARATION_MIN_LEN,
      most: GuildConst.GUILD_DECLARATION_MAX_LEN,
    };
  }
}
