import { string } from '../column/columns';
import { keyedTable } from '../keyedTable';

/** Constants of the game by name. Their users turn the text into a number or read it as JSON. */
export class ConstLO extends keyedTable({ key: string, constValue: string }) {}
