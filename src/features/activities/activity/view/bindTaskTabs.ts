import { RPMgr } from '#data/redpoint/RPMgr';
import type { List } from '#engine/ui/List';
import type { Tab } from '#engine/ui/Tab';
import type { NamedClaim } from '#kit/cell/ClaimRow';
import { bindTabs } from '#kit/view/bindTabs';
import type { ActivityTaskRow, ActivityTasks } from '../ActivityTasks';
import type { DynamicActivityVO } from '../DynamicActivityVO';

interface TypedQuest extends ActivityTaskRow {
  readonly type: number;
  readonly typeName: string;
}

interface Plan {
  /** Record of the activity. Read `activity` from the record each time, because operators can change the schedule. */
  readonly record: { readonly activity: DynamicActivityVO };
  readonly quests: readonly TypedQuest[];
  readonly tasks: ActivityTasks;
  take(id: number): Promise<unknown>;
}

/** Shows an activity's tasks, with a tab for each task type. Returns a function that refreshes the tasks. */
export function bindTaskTabs(ui: { readonly tab: Tab; readonly list: List<NamedClaim> }, plan: Plan): () => void {
  const { quests, record, take, tasks } = plan;
  const types = [...new Set(quests.map(({ type }) => type))].sort((a, b) => a - b);
  const pages = types.map((kind) => quests.filter(({ type }) => type === kind));
  let chosen = pages[0] ?? [];
  const refresh = (): void => {
    ui.list.array = tasks.claims(chosen, record.activity.isOver, take);
    for (const [index, item] of ui.tab.items.entries()) RPMgr.setIcon(tasks.isReady(pages[index] ?? []), item);
  };
  bindTabs(ui.tab, pages, {
    label: (page) => page.at(-1)!.typeName,
    first: Math.max(0, pages.findIndex(tasks.isReady)),
    select: (page) => {
      chosen = page;
      refresh();
      ui.list.scrollTo(0);
    },
  });
  return refresh;
}
