import { table } from '#data/ref/table';

/** Adverts for activities and game features, shown after each login. */
export const activityPumpRef = table('activityPumpRef', [], {
  /** Title of the advert. Must be unique, because adverts that the player has hidden for today are saved by title. */
  name: 'text',
  /** 0 disables the advert. */
  show: 'int',
  /** Id of the advertised game feature. The advert is only shown while this feature has an icon in the city. */
  funcOpen: 'int>FunctionOpenRef',
  /** Period in which the advert is shown, "2026/12/24 10:00:00-2026/12/31 00:00:00". Empty for always. */
  time: 'str',
  sort: 'int',
  /** Name of a picture in `ui/activityPump/`. For other pictures, set their path in `imgHtml`. */
  img: 'str',
  imgHtml: 'str',
  /** Navigation target that opens when the player taps the advert. */
  line: 'int>GetAwayRef',
});
