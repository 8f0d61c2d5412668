import { GameConfig } from '#framework/config/GameConfig';
import { host } from '#framework/config/host';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { NoticeLoginViewUI } from '#ui/platform/notice/NoticeLoginView';
import { GameMgr } from '../../procedure/GameMgr';
import { SdkPlatform } from '../../sdk/SdkPlatform';
import type { NoticeVO } from '../NoticeVO';
import { showPages } from './showPages';

/** A line that the editor draws between paragraphs. */
const DIVIDER = /transitionline\.jpg/;

/** What everybody should know before playing. */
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

/** A shell opens the group; on a page the player looks for its number. */
function join(group: string): void {
  if (!host.isNative) GameMgr.it.copyText2Clipboard(group, Language.groupCopied);
  const config = JSON.stringify({ joinQQGroupAndroid: group });
  SdkPlatform.instance.sendMessageToPlatform({ type: 'addQQGroup', config }, () => {});
}
