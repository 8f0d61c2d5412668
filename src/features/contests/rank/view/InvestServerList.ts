import type { Node } from '#engine/Node';
import type { Label } from '#engine/ui/Label';
import { view } from '#framework/view/view';
import { InvestServerListUI } from '#ui/rank/InvestServerList';
import { type ServerListOpener, serverNamesByOpener } from '../serverNamesByOpener';

/** Dialog with the names of the servers that share a contest, a chat or another game feature. */
export class InvestServerList extends view(InvestServerListUI)<
  readonly [opener: ServerListOpener, activityId?: string] | undefined
> {
  override maskAlpha = 0;

  protected override onInitUI(): void {
    const { list } = this.ui;
    const [opener = 'InvestMain', activityId] = this.args ?? [];
    const names: readonly string[] = serverNamesByOpener[opener](activityId);
    list.array = names;
    list.renderHandler = (cell: Node, index: number) => {
      (cell.getChildByName('lblName') as Label).text = names[index]!;
    };
  }
}
