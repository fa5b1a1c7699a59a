import type { Account } from './Account';
import { hashKey } from './passwords';

/** Proves to the other services that its bearer has logged in. It follows from what is kept, and tells nothing of it. */
export const sessionKeyOf = ({ record }: Account): string => hashKey(`session ${record.password}`);
