import { i18n } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';

/** A player's points after a fight, and their change in brackets. */
export function pointsText(values: string): string {
  const { rKey = 0, pKey = 0 } = readJson<{ rKey?: number; pKey?: number }>(values || '{}');
  const change = rKey - pKey;
  const [color, sign] = change < 0 ? ['#FF4E4E', ''] : ['#47d222', '+'];
  return (
    i18n('<color=#F5C84C>积分：${0}</color>', rKey) +
    `<color=${color}><outline color=#000000 width=1>(${sign}${change})</outline></color>`
  );
}
