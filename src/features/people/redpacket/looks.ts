import { RedpacketMgr } from './RedpacketMgr';

const WORLD = 1;

/** Pictures and text colours of red packets for the whole server and for a guild. */
const styles = {
  world: {
    packet: 'ui/redpacket/hb_img_01.png',
    open: 'ui/redpacket/hb_open_01.png',
    tag: 'ui/redpacket/hb_img_11.png',
    amount: '#d45d5d',
    text: '#cb6b6b',
  },
  guild: {
    packet: 'ui/redpacket/hb_img_02.png',
    open: 'ui/redpacket/hb_open_02.png',
    tag: 'ui/redpacket/hb_img_12.png',
    amount: '#8a6fa2',
    text: '#8a6fa2',
  },
} as const;

/** Design table row, pictures and colours of a kind of red packet. */
export function redPacketStyle(refId: number) {
  const row = RedpacketMgr.it.getRedPacketRefById(refId);
  const isWorld = row?.type === WORLD;
  return { row, isWorld, ...(isWorld ? styles.world : styles.guild) };
}
