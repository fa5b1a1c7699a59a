import { int, jsonText, localised } from '../column/columns';
import { keyedTable } from '../keyedTable';

/** The announcement, line by line. Players see it again when it has changed. */
export class NNoticeLO extends keyedTable({
  code: int,
  /** 1 title, 2 numbered heading, 3 picture, 4 text. */
  type: int,
  /** The number of the heading. */
  point: int,
  desc: localised,
}) {}

/** Texts that the server refers to by their ids. */
export class BroadcastLO extends keyedTable({
  id: int,
  /** "%s" stands for a parameter. */
  content: localised,
  /** Fixed values that replace the message's own parameters. */
  param: jsonText<readonly unknown[]>(),
  /** For each parameter how many characters before and after it take its colour. */
  colorOffect: jsonText<readonly (readonly [before: number, after: number])[]>(),
  channel: jsonText<readonly number[]>(),
  /** Where it is shown. */
  show: int,
}) {}

export class MailLO extends keyedTable({
  key: int,
  theme: localised,
  content: jsonText<readonly string[]>(),
}) {}
