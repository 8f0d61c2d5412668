import type { FixedParts } from '../family';

// Colour, person, goods and place on each banner or poster, by file name

type Looks = Readonly<Record<string, FixedParts>>;

const look = (dye: string, person: string, goods: string, place: string): FixedParts => ({ dye, person, goods, place });

export const bannerLooks: Looks = {
  // Rewards for actions outside the game, such as inviting friends or adding a shortcut to the phone
  friends: look('sky', 'friend', 'gifts', 'street'),
  news: look('gold', 'herald', 'letters', 'roofs'),
  favourite: look('lilac', '102', 'sweets', 'lake'),
  desktop: look('mint', '111', 'gifts', 'orchard'),
  share: look('rose', '101', 'clothes', 'street'),
  phone: look('jade', '107', 'safety', 'study'),
  // Contests: income, partners, guilds, recruits, guild income
  1: look('gold', '111', 'money', 'market'),
  2: look('indigo', '108', 'honours', 'ballroom'),
  3: look('plum', '116', 'honours', 'lanterns'),
  4: look('coral', 'herald', 'recruits', 'market'),
  5: look('jade', '112', 'money', 'street'),
  // Notices from the server
  6: look('indigo', '116', 'lights', 'lanterns'),
  7: look('jade', 'tailor', 'crafts', 'market'),
  16: look('indigo', 'herald', 'letters', 'lanterns'),
  33: look('lilac', '101', 'gifts', 'street'),
  // Contest with a new goal each day: banners of the three goals, then of offers, payments and spending
  503801: look('coral', 'herald', 'recruits', 'market'),
  503802: look('gold', '107', 'money', 'street'),
  503803: look('indigo', '108', 'honours', 'ballroom'),
  503811: look('sky', '114', 'money', 'market'),
  503812: look('gold', '104', 'jewels', 'ballroom'),
  503813: look('lilac', 'friend', 'clothes', 'market'),
};

export const posterLooks: Looks = {
  1: look('coral', '101', 'clothes', 'street'),
  2: look('gold', '106', 'service', 'study'),
  3: look('mint', '102', 'flowers', 'garden'),
  4: look('mint', '111', 'gifts', 'orchard'),
  5: look('rose', '112', 'sweets', 'market'),
  11: look('indigo', '116', 'stars', 'night'),
  5038: look('plum', '102', 'gifts', 'market'),
  50382: look('gold', '103', 'money', 'palms'),
};
