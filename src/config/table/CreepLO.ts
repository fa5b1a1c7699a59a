import { int } from '../column/columns';
import { keyedTable } from '../keyedTable';

/** An enemy: a hero at a level. */
export class CreepLO extends keyedTable({
  code: int,
  heroId: int,
  level: int,
  /** Ten-thousandths of the hero's own life and attack. */
  life: int,
  attack: int,
}) {}
