type Name = string | number;
/** Row of a partner in the design tables. The partner's pictures are named by `talentId`. */
type Partner = { readonly talentId: Name };

const png =
  (folder: string, before = '') =>
  (name: Name): string =>
    `${folder}/${before}${name}.png`;
const kit = 'ui/kit';
const icon = png(`${kit}/icon`);
const head = png(`${kit}/avatar`);
const card = png(`${kit}/card`);
const bust = png(`${kit}/bust`);
const plotThing = png('ui/plot/icon');
const bubble = png('icon/chatBubble');
const DEFAULT_BUBBLE = 130001;

/** Paths of pictures in the resource folder. */
export const PathUtil = {
  // Badges: small marks on icons, such as the red dot
  redPointIcon: `${kit}/dot.png`,
  redPointNewIcon: `${kit}/new.png`,
  redPointUpIcon: `${kit}/up.png`,
  redPointFinishIcon: `${kit}/tick.png`,

  // Pictures of items
  getItem: png('icon/item'),
  /**
   * Background of an item's icon, by the item's quality from 1 to 6. Other values get the white background of quality
   * 1.
   */
  getItemQualityBg: (quality: number): string => `${kit}/item${quality >= 1 && quality <= 6 ? quality : 1}.png`,
  getCashGoodsIconByName: png('icon/goods'),

  // Icons of game features and controls
  getCommonIcon: png('ui/common'),
  getSystemIcon: icon,
  getMainIcon: icon,
  getMainIcon2: (row: { readonly icon: Name }): string => icon(row.icon),
  getInteractionIcon: png('icon/prank'),
  getSkill: png('icon/skill'),
  getZodiacIcon: png('icon/zodiac'),
  getInvestment: png('icon/investment'),
  getPreLoadIcon: png('ui/login'),
  getServerIcon: png('ui/login'),

  // Backgrounds and banners
  getBgJpg: (name: Name): string => `bg/${name}.jpg`,
  getPageBg: png('ui/bg'),
  getForeshow: png('single/funcForeshow'),
  getChallengeRankBgUrl: png('bg/rank'),
  getMainCityChallengeRankBgUrl: png('bg/banner'),
  getLimitTimeConsumeTitle: png('ui/limitTimeConsume', 'img_title_'),
  getSuitShowTheme: png('ui/fashionShow'),
  getDressBackgroundPath: (id: Name): string => `bg/dress/${id}.jpg`,

  // Pictures for player profiles, purchases, chat and guilds
  getHeadImgUrl: png(`${kit}/head`),
  /** Frame around a player's avatar. Returns "" for the default frame, which has the id 0. */
  getHeadFrameUrl: (id: number): string => (id > 0 ? `icon/headFrame/${id}.png` : ''),
  /** Figure of a player behind a lectern in the arena, by the id of the player's avatar. */
  getArenaSpeaker: png('ui/arena/speaker'),
  getHeadVip: png('icon/vip'),
  getVipName: (level: Name): string => `icon/vip/vip_txt_${`${level}`.padStart(2, '0')}.png`,
  /** Picture of a month card or another privilege that the player can buy. */
  getPassCard: png('icon/passCard'),
  /** Background of a gift pack offer, by file name, such as "night-107-diamonds". */
  getOffer: png('bg/offer'),
  getPayPuzzle: (name: Name): string => `ui/payPuzzle/${name}.jpg`,
  /**
   * Puzzle piece that covers a part of the `getPayPuzzle` picture. `getLoosePuzzlePiece` shows the same piece when the
   * player can remove it.
   */
  getPuzzlePiece: png('ui/payPuzzle', 'lcpt_img_zz_0'),
  getLoosePuzzlePiece: (piece: Name): string => `ui/payPuzzle/lcpt_img_zz_0${piece}_1.png`,
  getRechargeEgg: png('ui/welfare/rechargeEgg'),
  getGrowthFund: png('ui/welfare/growthFundNew'),
  getSevenHappy: png('ui/sevenHappy'),
  getLimitActivity: png('ui/limitActivity'),
  getZeroOffer: png('ui/rechargeActivity/zeroMoneyShopping', 'img_lyg_0'),
  getTitleUrl: png('icon/playerTitle', 'img_title_'),
  /** Background of a player's chat messages. Falls back to the default bubble if the player has chosen none. */
  getChatBubbleUrl: (name: Name): string => bubble(name || DEFAULT_BUBBLE),
  getFacePath: png('ui/chat/chatFace'),
  getFaceHeadPath: png('ui/chat/chatFace'),
  getGuildBadge: png('icon/guild'),
  getGuildPublicity: png('ui/guildPublicity'),

  // Pictures of partners
  getPaintingHeadBase: head,
  getPaintingHeadBg: (row: Partner): string => head(row.talentId),
  getPaintingCardBase: card,
  getPaintingBgOfCfg: (row: Partner): string => card(row.talentId),
  getPaintingLargeBase: bust,
  getPaintingLargeBg: (row: Partner): string => bust(row.talentId),
  getPaintingFigure: png(`${kit}/figure`),
  /** Small full-length figure of a partner or rival. */
  getWalker: (id: Name): string => `${kit}/nearWalker/${id}-0.png`,
  getPaintingBookPage: png(`${kit}/bookPage`),
  getCountryLand: png(`${kit}/land`),
  getCharacterQualityBg: png('icon/quality', 'card_bg_'),
  getCharacterBottomQualityBg: png('icon/quality', 'card_bottom_bg_'),
  getCharacterBottomQualityBg2: png('icon/quality', 'card_star_bg_'),
  getTalentDetailItemBg: png('icon/quality', 'detail_bg_'),
  getGlobalTalentBg: png('icon/quality', 'global_bg_'),
  getGlobalTalentFrameBg: png('icon/quality', 'frame_back_bg_'),
  getGlobalTalentFrameFg: png('icon/quality', 'frame_front_bg_'),
  getAttributeBall: png('icon/attribute'),
  getPotentialStarMapNameBg: png('icon/starMap', 'img_title_'),
  getTalentPotentialStarMapBg: png('icon/starMap'),
  getTalentPotentialStar: (lit: boolean): string => `${kit}/${lit ? 'star' : 'starOff'}.png`,
  getTalentPotentialBigStar: (lit: boolean): string => `${kit}/${lit ? 'star' : 'starOff'}.png`,
  getFollowIcon: (followed: boolean): string => `${kit}/${followed ? 'star' : 'starOff'}.png`,

  // Pictures of buildings, homes, streets and other places
  getBuildingIcon: png(`${kit}/shop`),
  getBg: png(`${kit}/interior`),
  getStallImg: png('single/stall', 'front-'),
  getStallBack: png('single/stall', 'back-'),
  getStallQuarter: png('ui/stall', 'quarter-'),
  getNightStall: png('single/stall'),
  getStreetBg: (name: Name): string => `ui/bg/${name}.jpg`,
  getFurniture: png('furniture'),
  getFurnitureIcon: png('icon/furniture'),
  getMapPath: (name: string): string => `map/${name}/${name}.json`,
  getFactory: png('ui/superFactory/new'),
  getBargain: png('ui/bargain'),
  getBuildingNewStarRole: png('ui/buildingNewStar', 'zxl_new_07_'),
  getTrick: png('ui/mainline/map'),
  getTemple: png('ui/temple'),
  getTempleStatue: png('single/temple'),
  getBuildingStar: png('ui/buildingStar'),
  getBuildingStarStage: png('ui/buildingStar', 'stage-'),
  getBuildingNewStar: png('ui/buildingNewStar'),
  getInvestIcon: png('ui/invest'),
  getInvestTown: png('single/invest'),
  getSpringPicture: png('single/spring'),
  /**
   * Guest on a balcony in the spring festival, with a lowered hand. `getSpringGuestWaving` shows the same guest with a
   * raised hand.
   */
  getSpringGuest: png('single/spring/guest'),
  getSpringGuestWaving: png('single/spring/waving'),
  getSilkRoad: png('ui/silkRoad'),
  getSilkRoadTown: png('ui/silkRoad', 'town-'),
  /** Picture of an object in a story scene. Ignores a number before the name: "2_key" is the picture "key". */
  getPlotThing: (entry: Name): string => plotThing(String(entry).replace(/^\d+_/, '')),

  // Pictures of clothes, vehicles and pets
  getSuitIcon: png('icon/clothes'),
  getDressSuitIconPathById: png('icon/clothes'),
  getDressSuitIconPathByRef: (row: { readonly icon: Name }): string => `icon/clothes/${row.icon}.png`,
  getVehiclePath: png('icon/vehicle'),
  getPetPath: png('icon/pet'),

  // Pictures for rankings and the daily sign-in
  getRankIcon: png('ui/rank', 'img_rank_'),
  getRankIcon2: png('ui/rank', 'img_medal_'),
  /** Picture of a rank in a ranking. `index` 0 is the first rank. */
  getChallengeRankUrl: (index: number): string => `ui/rank/img_place_${index + 1}.png`,
  getSevenSignDay: png('ui/sevenSign', 'img_day_txt_'),
  getSevenSignSelect: (selected: boolean): string => `${kit}/${selected ? 'cardOn' : 'card'}.png`,
} as const;
