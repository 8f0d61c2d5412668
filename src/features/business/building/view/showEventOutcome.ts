import { ItemUtils } from '#data/item/ItemUtils';
import { ease } from '#engine/ease';
import { tween } from '#engine/Tween';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import type { MessageBody } from '#protocol/message';
import type { CmdItemVO } from '#protocol/net';
import type { ShopManagementSubDialogUI } from '#ui/building/ShopManagementSubDialog';

interface Outcome {
  /** Image path of the speaker's portrait. */
  readonly person: string;
  readonly words: string;
  readonly success: boolean;
  readonly reward: readonly MessageBody<CmdItemVO>[];
}

/** Shows the result text and rewards of a random event, with a stamp for success or failure. */
export function showEventOutcome(ui: ShopManagementSubDialogUI, { person, words, success, reward }: Outcome): void {
  const { imgPerson, labCount, listItem, imgSuc, boxItem } = ui;
  imgPerson.skin = person;
  labCount.text = words;
  const items = ItemUtils.server2itemList(reward);
  const experience = items.findIndex(({ itemRefId }) => itemRefId === eCURRENCY_INITIAL_TYPE.MANAGER_EXP);
  if (experience >= 0) items.splice(experience, 1);
  listItem.array = items;
  boxItem.visible = items.length > 0;
  imgSuc.skin = `ui/kit/${success ? 'done' : 'failed'}.png`;
  imgSuc.scale(3);
  imgSuc.alpha = 0;
  tween(imgSuc, { scaleX: 1, scaleY: 1, alpha: 1 }, 300, { ease: ease.quadOut, delay: 200 });
}
