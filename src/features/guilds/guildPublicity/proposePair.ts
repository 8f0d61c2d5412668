import { Language } from '#framework/Language';
import { HtmlTextUtil } from '#kit/HtmlTextUtil';
import { UIHelper } from '#kit/UIHelper';
import { GuildPublicityProxy } from './GuildPublicityProxy';

/** Asks whether she goes with somebody who waits, in the hall or in the chat. */
export const proposePair = (playerId: number, name: string): void =>
  UIHelper.showCommonTipsView(
    HtmlTextUtil.format(Language.z43, name),
    () => void GuildPublicityProxy.re.sendGuildPublicityCoChoose(playerId),
  );
