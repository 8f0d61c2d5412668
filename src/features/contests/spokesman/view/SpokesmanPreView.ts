/*
 * Lists the terms in the order of the history and lets the player pick one. The choice is sent as
 * a notification with the term number and the player, which SpokesmanCountView receives, and the
 * list closes.
 */
import type { Node } from '#engine/Node';
import type { Label } from '#engine/ui/Label';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { numberToChinese } from '#framework/util/NumberFormat';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { SpokesmanPreViewUI } from '#ui/spokesman/SpokesmanPreView';
import { SpokesmanProxy } from '../SpokesmanProxy';

/**
 * Controls of one row in the list of terms.
 */
interface Cell {
  readonly imgCur: Node;
  readonly lbTerm: Label;
  readonly lbName: Label;
}

/** List of the previous spokesmen and the current spokesman, oldest term first. */
export class SpokesmanPreView extends view(SpokesmanPreViewUI) {
  protected override onInitUI(): void {
    const { list } = this.ui;
    const terms = SpokesmanProxy.re.historyVOs;
    list.renderHandler = ({ imgCur, lbTerm, lbName }: Cell, index: number) => {
      const { cur, playerInfo } = terms[index]!;
      imgCur.visible = cur;
      // Term numbers follow from the position: the entry at index 0 is term 1.
      lbTerm.text = StringUtil.format(Language.zz79, numberToChinese(index + 1));
      lbName.text = playerInfo?.playerName ?? '';
    };
    list.array = terms;
    list.selectHandler = (index: number) => {
      // Adds 1 here as well, because SpokesmanCountView takes term 0 for the current spokesman. A
      // term without player information is sent as null.
      AppFacade.it.eventAll(NotifyName.SpokesmanCountRefresh, [index + 1, terms[index]?.playerInfo ?? null]);
      this.destroy();
    };
  }
}
