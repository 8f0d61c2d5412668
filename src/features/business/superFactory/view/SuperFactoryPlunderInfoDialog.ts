import { getConstantRefNumber } from '#data/ref/constants';
import { markup } from '#engine/text/markup';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { HtmlTextUtil } from '#kit/HtmlTextUtil';
import { SuperFactoryPlunderInfoDialogUI } from '#ui/superFactory/SuperFactoryPlunderInfoDialog';
import type { SuperFactoryInfoVO } from '../SuperFactoryInfoVO';

/** Lists the players who raided a production, with the share of the output that each raid cost. */
export class SuperFactoryPlunderInfoDialog extends view(SuperFactoryPlunderInfoDialogUI, eOpenRefId.supper)<
  readonly [record: SuperFactoryInfoVO]
> {
  protected override updateUI(): void {
    const { html1, boxNone } = this.ui;
    const [{ plunderName }] = this.args;
    const loss = HtmlTextUtil.color(`${Math.floor(getConstantRefNumber('plunderLossExt') / 100)}%`, '#ef5555');
    const { p742, p743 } = Language;
    html1.html = plunderName
      .map((name, i) => markup`${i + 1}.${HtmlTextUtil.color(name, '#2f9e5b')}${p742}${loss}${p743}!<br/>`)
      .reduce((all, line) => markup`${all}${line}`, markup``);
    boxNone.visible = plunderName.length === 0;
  }
}
