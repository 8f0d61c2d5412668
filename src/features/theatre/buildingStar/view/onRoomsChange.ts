import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { CmdCode } from '#protocol/codes';

/** Creates listeners that call `update` when a room of the theatre may have opened or closed. */
export const onRoomsChange = (update: () => void): EventHandlers =>
  onAny(
    [
      CmdCode.BuildingStarAuditionInfo,
      CmdCode.BuildingStarInfo,
      CmdCode.BuildingStarCastGiveUp,
      CmdCode.BuildingStarRankTopHistory,
      CmdCode.BuildingStarCastSign,
      CmdCode.BuildingStarCastInfo,
      NotifyName.BUILDING_STAR_TIME_END_UPDATE,
    ],
    update,
  );
