/*
 * Feeds taps and view results to `BeMgr` and checks the log records, which a mock of
 * `FlumeClient.append` collects in `records`. Each test starts with an empty list, and `last`
 * needs at least one record. The date is faked, so time between taps passes only where a test
 * advances it.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { clock } from '#engine/Clock';
import { Node } from '#engine/Node';
import { stage } from '#engine/Stage';
import { Box } from '#engine/ui/Box';
import { List } from '#engine/ui/List';
import { Tab } from '#engine/ui/Tab';
import { EBehaviorResult } from '#framework/view/BaseMediator';
import { ViewMgr } from '#framework/view/ViewMgr';
import { FlumeClient } from '../log/FlumeClient';
import type { LogVO } from '../log/LogVO';
import { BeMgr } from './BeMgr';
import { BeTransVO } from './BeTransVO';

let records: LogVO[];
const last = (): LogVO => records.at(-1)!;

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'] });
  records = [];
  vi.spyOn(FlumeClient, 'append').mockImplementation((record) => void records.push(record));
  // A tap is logged only while there is a top view; its name becomes the first part of
  // `from_type`.
  vi.spyOn(ViewMgr.it, 'getTop').mockReturnValue({ mediatorName: 'BagView' } as never);
  vi.spyOn(ViewMgr.it, 'getNameList').mockReturnValue('MainCityView,BagView');
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

function button(name: string): { button: Node; label: Node } {
  const button = new Node();
  button.$varName = name;
  // The tracker accepts only named nodes that listen for `click` or `mousedown`. The label has
  // neither, so a tap on it counts for the button.
  button.on('click', button, () => {});
  return { button, label: button.addChild(new Node()) };
}

it('reports the tapped control once per tap', () => {
  const { button: sell, label } = button('btnSell');
  BeMgr.it.onClickStage(label);
  // `bindCode` reports the tap again at the same fake time. The difference of 0 ms is within the
  // limit of 10, so the known tap is reused and no record is added.
  BeMgr.it.bindCode(sell, 1105);
  expect(records).toHaveLength(1);
  expect(last()).toMatchObject({
    control_id: 'btnSell',
    from_type: 'BagView_btnSell',
    view_list: 'MainCityView,BagView',
  });
  expect(BeMgr.it.getOperationId(1105)).toBe(last().transaction_id);

  // 50 ms exceeds the limit, so the next call logs a new tap and the code 1105 moves to its id.
  vi.advanceTimersByTime(50);
  BeMgr.it.bindCode(sell, 1105);
  expect(records).toHaveLength(2);
  expect(BeMgr.it.getOperationId(1105)).toBe(last().transaction_id);
});

it('logs taps on tabs and list cells, which have no name in the scene', () => {
  const tab = new Tab();
  tab.labels = '一,二';
  BeMgr.it.onClickStage(tab.items[1]!);
  expect(last()).toMatchObject({ control_id: 'item1' });

  const list = stage.addChild(new List()).size(100, 100);
  Object.assign(list, { itemRender: () => new Box().size(100, 50), selectEnable: true, array: [1] });
  clock.step(20);
  BeMgr.it.onClickStage(list.getCell(0)!);
  expect(last()).toMatchObject({ control_id: 'item0' });
  list.destroy();
});

it('ignores taps on destroyed nodes and on nodes without a listener', () => {
  BeMgr.it.onClickStage(new Node());
  const { button: gone, label } = button('btnGone');
  // The search upwards from the label stops at the first destroyed node, so the button's name and
  // listener no longer count.
  gone.destroy();
  BeMgr.it.onClickStage(label);
  expect(records).toEqual([]);
});

it('logs a view under the tap that opened it, until the view with the button closes', () => {
  const { OpenView } = EBehaviorResult;
  const { button: open } = button('btnOpen');
  const { button: other } = button('btnOther');
  BeMgr.it.onClickStage(open);
  const opened = last().transaction_id;
  // This link holds the node's id, not the tap's, so the tap is looked up when the view is logged.
  BeMgr.it.bindView('ItemView', BeTransVO.create(open));
  BeMgr.it.onClickStage(other);
  const latest = last().transaction_id;
  BeMgr.it.sendBehaviorResult(OpenView, 'ItemView', 3, 'BagView', 0);
  expect(last()).toMatchObject({ transaction_id: opened, view_list: 'BagView,ItemView' });
  // Deletes both taps, which were made in `BagView`, but keeps the link of `ItemView`. The link
  // now finds no tap, so the next result falls back to the id of the latest tap, the one on
  // `btnOther`.
  BeMgr.it.removeView('BagView');
  BeMgr.it.sendBehaviorResult(OpenView, 'ItemView', 4, '', 0);
  expect(last()).toMatchObject({ transaction_id: latest, view_list: 'ItemView' });
});
