import { GuildLevelUpgradeLO } from '#config/table/guild';
import { rows } from '../format/TableContent';
import { price, range, round } from './curves';

const TOP_LEVEL = 10;

export default [
  rows(
    GuildLevelUpgradeLO,
    range(1, TOP_LEVEL).map((level) => ({ level, mLimit: 20 + 2 * level, exp: round(1000 * price(level)) })),
  ),
];
