import { int, localised } from '../column/columns';
import { keyedTable } from '../keyedTable';

/** What the server's error codes say. */
export class ErrorCodeLO extends keyedTable({
  code: int,
  /** Above 0: the player sees the text. */
  showServerMsg: int,
  errorStr: localised,
}) {}
