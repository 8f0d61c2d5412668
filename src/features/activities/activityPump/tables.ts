import { table } from '#data/ref/table';

/** Pictures that praise what goes on, once after each login. */
export const activityPumpRef = table('activityPumpRef', [], {
  /** On its board; what she ticks off is kept by it, too. */
  name: 'text',
  /** 0 takes it out. */
  show: 'int',
  /** It is praised while this has an icon in the city. */
  funcOpen: 'int>FunctionOpenRef',
  /** "2026/12/24 10:00:00-2026/12/31 00:00:00", or always. */
  time: 'str',
  sort: 'int',
  /** A picture of this feature, or the path of any other. */
  img: 'str',
  imgHtml: 'str',
  /** Where a tap leads. */
  line: 'int>GetAwayRef',
});
