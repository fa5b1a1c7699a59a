import { int } from '../column/columns';
import { keyedTable } from '../keyedTable';

/** An enemy: a hero at a level. */
export class CreepLO extends keyedTable({
  code: int,
  heroId: int,
  level: int,
  /** Of the hero's own, in ten-thousandths. */
  life: int,
  attack: int,
}) {}
