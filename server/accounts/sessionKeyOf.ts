import type { Account } from './Account';
import { hashKey } from './passwords';

/** Key that proves a login to the other services. It is derived from the password's hash, so it needs no storage. */
export const sessionKeyOf = ({ record }: Account): string => hashKey(`session ${record.password}`);
