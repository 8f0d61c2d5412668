import { RPMgr } from '#data/redpoint/RPMgr';
import type { Node } from '#engine/Node';
import { AppFacade } from '#framework/facade/AppFacade';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import type { ViewName, Views } from '#framework/view/Views';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import type { ActivityRecords } from '../ActivityRecords';
import type { UselessItem } from '../goodsRows';
import { hasGiftRed, hasTaskRed, type KeyLottery } from '../keyGame';
import type { KeyPackPage } from './KeyPackPage';
import type { KeyTaskPage } from './KeyTaskPage';

/** Names of the views that list tasks or gifts with lottery keys. */
export type KeyViewName = { [N in ViewName]: Views[N] extends KeyTaskPage | KeyPackPage ? N : never }[ViewName];

type UI = Node & { readonly imgTask: Node; readonly imgGift: Node };

interface Sources<G> {
  readonly tasks: KeyViewName;
  readonly gifts: KeyViewName;
  /** Returns the key item once the player needs no more keys. Rewards with only keys then show no badge. */
  useless(game: G): UselessItem | undefined;
}

/** Binds the buttons that open the tasks and the gifts with lottery keys, and shows their badges. */
export function bindKeySources<G extends KeyLottery & { readonly isKnown: boolean }>(
  ui: UI,
  records: ActivityRecords<any>,
  { tasks, gifts, useless }: Sources<G>,
): void {
  const game = (): G | undefined => records.get();
  const doors = [
    { door: ui.imgTask, page: tasks, calls: (known: G) => hasTaskRed(known, useless(known)) },
    { door: ui.imgGift, page: gifts, calls: (known: G) => hasGiftRed(known, useless(known)) },
  ];
  const light = (): void => {
    const known = game();
    if (!known?.isKnown) return;
    for (const { door, calls } of doors) RPMgr.setIcon(!known.activity.isOver && calls(known), door);
  };
  for (const { door, page } of doors)
    door.clickHandler = () => {
      if (game()?.activity.isOver) gameHooks.showTips(Language.p510);
      else pushView(door, page);
    };
  AppFacade.it.listen(ui, { [DynamicActivityNames.ACTIVITY_KNOWN]: light, [CmdCode.PlayerBc]: light });
  light();
}
