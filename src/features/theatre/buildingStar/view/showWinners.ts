/*
 * Links two winner portraits to one stage. The inner `select` does all the updating, for taps and
 * for the initial choice alike: it marks the head, then sets the name and figure.
 */
import type { Label } from '#engine/ui/Label';
import type { FigurePanel } from '#kit/figure/FigurePanel';
import type { CmdBuildingStarTopImage } from '#protocol/net';
import type { BuildingStarTheatreHeadItem } from './item/BuildingStarTheatreHeadItem';

interface Stage {
  readonly boxFemale: FigurePanel;
  readonly labName: Label;
  readonly viewHead1: BuildingStarTheatreHeadItem;
  readonly viewHead2: BuildingStarTheatreHeadItem;
}

/** Shows the winners of a theatre season, with the selected winner on the stage. */
export function showWinners(
  { boxFemale, labName, viewHead1, viewHead2 }: Stage,
  images: readonly (CmdBuildingStarTopImage | undefined)[],
  first = 0,
  chosen?: (index: number) => void,
): void {
  const heads = [viewHead1, viewHead2];
  const select = (index: number): void => {
    const image = images[index];
    for (const [i, head] of heads.entries()) head.setRadioSelect = i === index;
    labName.text = image?.playerName ?? '';
    boxFemale.visible = image !== undefined;
    if (image) void boxFemale.wear(image.clothingRefId);
    chosen?.(index);
  };
  for (const [i, head] of heads.entries()) head.setData(images[i], () => select(i));
  // Takes the same path as a tap, so `chosen` is also called once during setup. If there is no
  // image at `first`, the name is cleared and the figure hidden.
  select(first);
}
