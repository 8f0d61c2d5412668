const kit = (names: string): string[] => names.split(' ').map((name) => `ui/kit/${name}.png`);
const icons = (names: string): string[] => names.split(' ').map((name) => `ui/kit/icon/${name}.png`);

/**
 * Pictures that a new player sees first, by atlas. They are packed separately from the other pictures in their folders,
 * so that they load sooner.
 */
const EARLY = {
  'ui/first': [
    ...kit('barGold barTrack buttonGold buttonPlain check close input medal new plate posy shade sign tray valance'),
    ...kit('window peek/friend'),
    ...icons('bag bell friend info'),
    ...['bq_jian', 'bq_xin', 'dl_zt_01', 'dl_zt_02', 'dl_zt_03', 'dl_zt_04'].map((name) => `ui/login/${name}.png`),
  ],
  // Server list, and the street before the player hires workers for the first shop
  'ui/early': [
    ...kit('add arrow back barCoral bubble buttonGreen card cardOn counter divider done dot heading help item4'),
    ...kit('itemEmpty knob lock row scrollThumb shopPlate signGreen smallGold smallGreen smallPlain tabBar tabBarOn'),
    ...kit('peek/guard shop/boutique signBlue tabBlue toast up valanceBlue valanceGreen'),
    ...icons('book bricks chat chest city clock crown firework flower gift home hourglass lantern money partner'),
    ...icons('power puzzle rank redPacket share shop sofa story task tea trophy vip'),
    // Portraits of the player and of the character who guides through the tutorial
    ...kit('head/110001 head/101'),
    'ui/plot/plot_img_role_o.png',
  ],
  // Intro video, which ends with pictures of three houses at night
  'ui/film': [
    'ui/bg/maincity_building_cxf-evening.png',
    'ui/bg/maincity_building_zxj-evening.png',
    'ui/bg/mainshop_building_yzp-evening.png',
    ...kit('film/key film/lantern'),
  ],
};

/** Names of the atlases with the pictures that new players see first, by picture path. */
export const earlyAtlases: ReadonlyMap<string, string> = new Map(
  Object.entries(EARLY).flatMap(([atlas, pictures]) => pictures.map((picture) => [picture, atlas] as const)),
);
