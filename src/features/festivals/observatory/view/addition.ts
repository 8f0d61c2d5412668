/** Formats an astrology bonus, given in hundredths of a per cent, without the sign %: 250 becomes "+2.5". */
export const formatAstrologyBonus = (addition: number): string => `${addition > 0 ? '+' : ''}${addition / 100}`;

export const astrologyBonusIcon = (addition: number): string =>
  addition > 0 ? 'ui/observatoryAstrology/gxl_bufficom_01.png' : 'ui/observatoryAstrology/gxl_bufficom_02.png';
