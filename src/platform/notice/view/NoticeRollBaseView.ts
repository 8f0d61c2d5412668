import { Node } from '#engine/Node';
import { type Tween, tween } from '#engine/Tween';
import { GameConfig } from '#framework/config/GameConfig';
import { ROLL_SPEED } from '#framework/enums/notices';
import { HtmlTextUtil } from '#kit/HtmlTextUtil';
import { NoticeRollViewUI } from '#ui/platform/notice/NoticeRollView';
import type { NoticeVO } from '../NoticeVO';

/** Bar above all views on which notices roll from right to left. It exists until the page is closed. */
export class NoticeRollBaseView {
  private readonly view = new NoticeRollViewUI();
  private rolling: Tween | null = null;

  constructor(layer: Node, y?: number) {
    layer.addChild(this.view);
    const { box, panel } = this.view;
    if (y !== undefined) box.y = y;
    panel.mask = new Node();
    panel.mask.draw.rect(0, 0, panel.width, panel.height).fill(0xffffff);
    this.close();
  }

  get isRun(): boolean {
    return this.rolling !== null;
  }

  open(notice: NoticeVO, done: () => void): void {
    if (!GameConfig.enableNotice) return;
    this.view.visible = true;
    notice.restRollTime();
    this.roll(notice, done);
  }

  close(): void {
    this.stop();
    this.view.visible = false;
  }

  private stop(): void {
    this.rolling?.stop();
    this.rolling = null;
  }

  private roll(notice: NoticeVO, done: () => void): void {
    this.stop();
    const { panel, lblNotice } = this.view;
    const message = notice.getMsg();
    HtmlTextUtil.dealEditorContent(lblNotice, message, panel.width, message.source);
    lblNotice.x = panel.width;
    const way = panel.width + lblNotice.width;
    this.rolling = tween(lblNotice, { x: -lblNotice.width }, way / ROLL_SPEED, {
      done: () => this.onRolled(notice, done),
    });
  }

  private onRolled(notice: NoticeVO, done: () => void): void {
    notice.addRollTime();
    if (!notice.endRollTime) {
      this.roll(notice, done);
      return;
    }
    this.stop();
    notice.setLastTime();
    done();
  }
}
