import { string } from '../column/columns';
import { keyedTable } from '../keyedTable';

/** Constants of the game by name. The value is a number or JSON as text, which its users parse. */
export class ConstLO extends keyedTable({ key: string, constValue: string }) {}
