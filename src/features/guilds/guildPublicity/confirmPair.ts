import { Language } from '#framework/Language';
import { HtmlTextUtil } from '#kit/HtmlTextUtil';
import { UIHelper } from '#kit/UIHelper';
import { GuildPublicityProxy } from './GuildPublicityProxy';

/** Asks the player to confirm a pair with a member who waits in the hall or has sent an invitation in the chat. */
export const confirmPair = (playerId: number, name: string): void =>
  UIHelper.showCommonTipsView(
    HtmlTextUtil.format(Language.z43, name),
    () => void GuildPublicityProxy.re.sendGuildPublicityCoChoose(playerId),
  );
