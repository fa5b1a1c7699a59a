/** The detail under which those fights with the field's boss are counted that have reached a mark of damage. */
export const MARK_REACHED = 1;
