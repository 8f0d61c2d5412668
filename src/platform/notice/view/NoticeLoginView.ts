import { GameConfig } from '#framework/config/GameConfig';
import { host } from '#framework/config/host';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { NoticeLoginViewUI } from '#ui/platform/notice/NoticeLoginView';
import { GameMgr } from '../../procedure/GameMgr';
import { SdkPlatform } from '../../sdk/SdkPlatform';
import type { NoticeVO } from '../NoticeVO';
import { showPages } from './showPages';

/** Picture that the notice editor inserts between paragraphs. A tap on it opens nothing. */
const DIVIDER = /transitionline\.jpg/;

/** Shows the operators' notice in the login view. */
export class NoticeLoginView extends view(NoticeLoginViewUI)<NoticeVO> {
  protected override onInitUI(): void {
    const { ui } = this;
    const group = GameConfig.gameConfig().channelJsonConfigs?.serviceQQGroup ?? '';
    ui.boxFoot.visible = group !== '';
    ui.btnQQGroup.clickHandler = () => join(group);
    ui.on('click', this, () => SdkPlatform.instance.closePage());
  }

  protected override updateUI(): void {
    showPages(this.ui, this.args.pages, DIVIDER);
  }
}

/** Opens the operators' chat group in a native shell. In a browser, copies the group's number. */
function join(group: string): void {
  if (!host.isNative) GameMgr.it.copyText2Clipboard(group, Language.groupCopied);
  const config = JSON.stringify({ joinQQGroupAndroid: group });
  SdkPlatform.instance.sendMessageToPlatform({ type: 'addQQGroup', config }, () => {});
}
