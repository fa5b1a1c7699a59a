import { StreamMgr } from '#runtime/StreamMgr';

/** A single number or text in the user cache. */
export class UserCacheVo {
  type: 'number' | 'string' = 'string';
  data = '';
}

StreamMgr.register(UserCacheVo);
