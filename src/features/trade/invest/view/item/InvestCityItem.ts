import { townHouses } from '#assets/art/riverTowns';
import type { Animation } from '#engine/ani/Animation';
import { GlowFilter } from '#engine/GlowFilter';
import { Image } from '#engine/ui/Image';
import { PathUtil } from '#framework/util/PathUtil';
import { AniMgr } from '#kit/effect/AniMgr';
import { InvestCityItemUI } from '#ui/invest/item/InvestCityItem';
import type { InvestPointInfoVO } from '../../InvestPointInfoVO';
import { InvestProxy } from '../../InvestProxy';
import { InvestRefMgr } from '../../InvestRefMgr';
import { InvestUtils } from '../../InvestUtils';
import { goodsOfCity } from '../goods';

const GLOW = { colour: '#ffe08a', blur: 36 };
/** Height in pixels of a lit window's centre above the base of its house, before the house is scaled. */
const FRONT_HEIGHT = 110;
const [WINDOW, FLAG_WIDTH, FLAG_HEIGHT] = [86, 26, 37];

/** Town on the map of the guild war, with a house for each map point, and flags that show the holders. */
export class InvestCityItem extends InvestCityItemUI {
  private glow: GlowFilter | null = null;
  private cityId = 0;
  private weather = 0;
  /** Weather animation over the town. */
  private air: Animation | null = null;

  private readonly houses = townHouses.map(({ x, y, scale }) => {
    const window = Object.assign(new Image(), {
      skin: 'ui/invest/window.png',
      width: WINDOW,
      height: WINDOW,
    });
    const flag = Object.assign(new Image(), { width: FLAG_WIDTH, height: FLAG_HEIGHT });
    this.boxPoints.addChild(window).pos(x - WINDOW / 2, y - FRONT_HEIGHT * scale - WINDOW / 2);
    this.boxPoints.addChild(flag).pos(x + 4, y - 3.4 * FRONT_HEIGHT * scale - FLAG_HEIGHT);
    return { window, flag };
  });

  get dataSource(): number {
    return this.cityId;
  }
  set dataSource(cityId: number) {
    const ref = InvestRefMgr.it.getCityRef(cityId)!;
    this.cityId = cityId;
    this.lblName.text = ref.name;
    this.imgCity.skin = PathUtil.getInvestTown(ref.resUrl);
    this.imgIcon.skin = goodsOfCity(cityId).getItemIcon();
    this.update();
  }

  update(): void {
    const { cityId } = this;
    const city = InvestProxy.re.getCityInfoVO(cityId);
    const [mine = [], guild = [], all = []] = city?.getPointsArr() ?? [];
    const rows = InvestRefMgr.it.getPointRefByCityId(cityId);
    for (const [i, { window, flag }] of this.houses.entries()) {
      const point = all.find(({ refId }) => refId === rows[i]?.refId);
      window.visible = point !== undefined;
      flag.visible = point !== undefined;
      if (point) flag.skin = flagOf(point, mine, guild);
    }
    // Boats stand for the player's teams in this town.
    for (const [i, boat] of [this.boat1, this.boat2, this.boat3].entries()) boat.visible = i < mine.length;
    // Lanterns show that the player's guild holds most of the occupied points.
    this.imgLanterns.visible = guild.length > 0 && 2 * guild.length > all.length;
    for (const [image, label, count] of [
      [this.imgMy, this.lblMyNum, mine.length],
      [this.imgGuild, this.lblGuildNum, guild.length],
      [this.imgAll, this.lblAllNum, all.length],
    ] as const) {
      image.visible = count > 0;
      label.visible = count > 0;
      label.text = `${count}`;
    }
    this.showWeather(city?.isWeather() ? city.weatherId : 0);
  }

  private showWeather(id: number): void {
    if (id === this.weather) return;
    this.weather = id;
    AniMgr.it.recycleUiAni(this.air);
    this.air = id ? AniMgr.it.addAni(InvestUtils.getWeatherAni(id), this.imgWeather) : null;
    this.imgWeather.visible = id > 0;
    this.imgWeather.skin = InvestUtils.getWeatherIcon(id);
  }

  set isChosen(on: boolean) {
    if (on === (this.glow !== null)) return;
    this.glow?.destroy();
    this.glow = on ? new GlowFilter(GLOW.colour, GLOW.blur) : null;
    this.imgCity.filters = this.glow ? [this.glow] : [];
  }

  protected override onDestroy(): void {
    this.glow?.destroy();
  }
}

type Points = readonly InvestPointInfoVO[];

export const FLAG_SKINS = {
  mine: 'ui/invest/flag-mine.png',
  guild: 'ui/invest/flag-guild.png',
  other: 'ui/invest/flag-other.png',
};

const flagOf = (point: InvestPointInfoVO, mine: Points, guild: Points): string =>
  FLAG_SKINS[mine.includes(point) ? 'mine' : guild.includes(point) ? 'guild' : 'other'];
