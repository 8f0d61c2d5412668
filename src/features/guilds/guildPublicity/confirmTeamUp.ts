import { Language } from '#framework/Language';
import { HtmlTextUtil } from '#kit/HtmlTextUtil';
import { UIHelper } from '#kit/UIHelper';
import { GuildPublicityProxy } from './GuildPublicityProxy';

/** Asks the player whether to team up with a guild member who is looking for a partner. */
export const confirmTeamUp = (playerId: number, name: string): void =>
  UIHelper.showCommonTipsView(
    HtmlTextUtil.format(Language.z43, name),
    () => void GuildPublicityProxy.re.sendGuildPublicityCoChoose(playerId),
  );
