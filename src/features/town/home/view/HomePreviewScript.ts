import { Script } from '#engine/Script';
import { Image } from '#engine/ui/Image';
import { ManorProxy } from '#features/story/manor/ManorProxy';
import { FigurePanel } from '#kit/figure/FigurePanel';

/** Pictures of the same room in different colours. The player's id determines which picture is shown. */
const ROOMS = [
  'ui/guildFeast/home-0.png',
  'ui/guildFeast/home-1.png',
  'ui/guildFeast/home-2.png',
  'ui/guildFeast/home-3.png',
] as const;
const ROOM = { width: 750, height: 620 };
/** Bottom edge and height of the player's figure, in pixels of the unscaled room. */
const HOSTESS_BOTTOM = 580;
const HOSTESS_HEIGHT = 470;

/** Shows a player's room, scaled to fit into its box, with the player's figure in the middle. */
export class HomePreviewScript extends Script {
  private shown = 0;

  update(playerId: number): void {
    if (playerId === this.shown) return;
    this.shown = playerId;
    const { owner } = this;
    owner.destroyChildren();
    if (playerId <= 0) return;
    const scale = Math.min(owner.width / ROOM.width, owner.height / ROOM.height);
    const room = owner.addChild(new Image()).size(ROOM.width, ROOM.height).scale(scale);
    room.pos((owner.width - ROOM.width * scale) / 2, (owner.height - ROOM.height * scale) / 2);
    room.skin = ROOMS[playerId % ROOMS.length]!;
    const hostess = room
      .addChild(new FigurePanel())
      .size(ROOM.width, HOSTESS_HEIGHT)
      .pos(0, HOSTESS_BOTTOM - HOSTESS_HEIGHT);
    void hostess.wear(ManorProxy.re.getHostess(playerId));
  }
}
