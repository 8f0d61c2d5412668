import type { Box } from '#engine/ui/Box';
import type { CmdSilkRoadEvent } from '#protocol/net';
import { EventItem } from './item/EventItem';

const SPOTS = [
  [230, 510],
  [365, 935],
  [140, 1190],
  [155, 820],
  [600, 1310],
  [400, 500],
] as const;
/** Distances in pixels from the left and top edges of an event marker to the point that it marks on the map. */
const [LEFT, ABOVE] = [50, 100];

export const eventMarkersIn = (box: Box): readonly EventItem[] =>
  box.children.filter((one) => one instanceof EventItem);

/** Updates the caravan's event markers on the map. Existing markers stay, new markers get random free positions. */
export function showEventMarkers(box: Box, events: readonly CmdSilkRoadEvent[]): void {
  const known = new Map<string, EventItem>();
  for (const marker of eventMarkersIn(box)) {
    const event = events.find(({ eventUniqueId }) => eventUniqueId === marker.getEvent().eventUniqueId);
    if (event) known.set(event.eventUniqueId, marker);
    else marker.destroy();
  }
  const free = SPOTS.filter(([x, y]) => ![...known.values()].some((one) => one.x === x - LEFT && one.y === y - ABOVE));
  for (const event of events) {
    if (known.has(event.eventUniqueId)) continue;
    const [spot] = free.splice(Math.floor(Math.random() * free.length), 1);
    if (!spot) return;
    const marker = box.addChild(new EventItem());
    marker.pos(spot[0] - LEFT, spot[1] - ABOVE);
    marker.setData(event);
  }
}
