import { CmdSilkRoadEvent } from '#protocol/net';
import { SilkRoadRefMgr } from './SilkRoadRefMgr';

const [CHOICE, ERRAND, SHOP, DICE] = [1, 3, 5, 7];
const [HOUR_CARD, SILK_COIN, ALI] = [200012, 100066, 101];

const event = (eventRefId: number) => () => [
  Object.assign(new CmdSilkRoadEvent(), {
    eventUniqueId: 'sample',
    eventRefId,
    playerLevel: 24,
    shopReward: eventRefId === SHOP ? [{ itemRefId: HOUR_CARD, count: 1 }] : [],
  }),
];

export const sampleViewArguments = {
  EventSelectDialog: event(CHOICE),
  EventSendDialog: event(ERRAND),
  EventShopDialog: event(SHOP),
  EventDiceDialog: event(DICE),
  EventSendResultDialog: () => [
    SilkRoadRefMgr.it.getWeightRef(ERRAND),
    true,
    [{ itemRefId: SILK_COIN, count: 16 }],
    ALI,
  ],
  PriceDialog: () => ({ itemId: 212303 }),
};
