import type { Asset } from '#engine/assets/Asset';
import type { AssetRequest, ExtAssetMgr } from './ExtAssetMgr';

/** Converts external files into assets of one type. A path without extension may stand for several files. */
export interface AssetParser {
  readonly type: string;
  extAssetMgr?: ExtAssetMgr;
  onRegist?(): void;
  parse(path: string, asset: Asset): Asset;
  getDepReqs?(request: AssetRequest): AssetRequest[] | undefined;
}

/** Returns assets unchanged, because all callers name complete files. Registered so that each type has a parser. */
class PlainParser implements AssetParser {
  extAssetMgr?: ExtAssetMgr;

  constructor(readonly type: string) {}

  parse(_path: string, asset: Asset): Asset {
    return asset;
  }
}

export const assetParsers = (): AssetParser[] => [
  new PlainParser('DragonBonesAssetParser'),
  new PlainParser('DragonBonesAtlasAssetParser'),
  new PlainParser('PlistAssetParser'),
  new PlainParser('SpineAssetParser'),
  new PlainParser('TiledMapAssetParser'),
];
