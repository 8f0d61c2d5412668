import { GlobalData } from '#data/player/GlobalData';
import type { EventHandlers } from '#framework/facade/EventMap';
import { ELayerType } from '#framework/view/Layer';
import { view } from '#framework/view/view';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { NoticeActivityNoticeDialogUI } from '#ui/platform/notice/NoticeActivityNoticeDialog';
import { SdkPlatform } from '../../sdk/SdkPlatform';
import { NoticeProxy } from '../NoticeProxy';
import type { NoticeVO } from '../NoticeVO';
import { showPages } from './showPages';

const PICTURES_WITHOUT_MORE = /png/;

/** Shows a notice about an activity after the login, unless the player has turned these notices off. */
export class NoticeActivityNoticeDialog extends view(NoticeActivityNoticeDialogUI)<NoticeVO> {
  override getLayerType(): ELayerType {
    return ELayerType.Top;
  }

  protected override listens(): EventHandlers {
    return { [CmdCode.ActivityNoticeSwitch]: () => this.ui.check.refresh() };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    ui.check.bind({
      get: () => !GlobalData.player.activityNoticeSwitch,
      set: (on) => void submit(ui.check, () => NoticeProxy.re.sendActivityNoticeSwitch(!on)),
    });
    ui.on('click', this, () => SdkPlatform.instance.closePage());
  }

  protected override updateUI(): void {
    const pages = this.args.pages.map(({ title, content }) => ({ title, content }));
    showPages(this.ui, pages, PICTURES_WITHOUT_MORE);
  }
}
