import { LoadUtils } from '#runtime/LoadUtils';
import { LogMgr } from '#runtime/LogMgr';

/** Builds the full paths of assets from their short names. */
export class ResPathUtils {
  static readonly ViewPrefabPath = 'prefabs/view/';
  static readonly BgmPath = 'audio/bgm/';
  static readonly SoundPath = 'audio/sound/';

  private static _rootPath = 'resources/';
  private static readonly _prefabPath = 'prefabs/';
  private static readonly _configPath = 'config/';
  private static readonly _dataPath = 'data/';
  private static readonly _texturePath = 'ui/';
  private static readonly _commonTexturePath = 'ui/common/';
  private static readonly _shadersPath = 'shaders/';
  private static readonly _materialsPath = 'materials/';
  private static readonly _skillsCfgPath = 'skills/';
  private static readonly _fontPath = 'fonts/';
  private static readonly _storiesPath = 'stories/';
  // The next paths are in the external folder, outside the bundles.
  private static readonly _shuzhiPath = 'shuzhi/';
  private static readonly _modelPath = 'model/';
  private static readonly _activityExtRootPath = 'ext_ui/activity/';

  static get rootPath(): string {
    return ResPathUtils._rootPath;
  }

  static init(root: string): void {
    if (root) ResPathUtils._rootPath = LoadUtils.urlPathFilter(root);
  }

  static getPrefabPath(path: string): string {
    return ResPathUtils._rootPath + ResPathUtils._prefabPath + path;
  }

  static getConfigPath(name: string): string {
    return ResPathUtils._rootPath + ResPathUtils._configPath + name;
  }

  static geDataPath(name: string): string {
    return ResPathUtils._rootPath + ResPathUtils._dataPath + name;
  }

  static getFontPath(name: string): string {
    return ResPathUtils._rootPath + ResPathUtils._fontPath + name;
  }

  static getShaderPath(name: string): string {
    return ResPathUtils._rootPath + ResPathUtils._shadersPath + name;
  }

  static getSkillPath(name: string): string {
    return ResPathUtils._rootPath + ResPathUtils._skillsCfgPath + name;
  }

  static getMaterialPath(name: string): string {
    return ResPathUtils._rootPath + ResPathUtils._materialsPath + name;
  }

  static getTexturePath(path: string): string {
    return ResPathUtils._rootPath + ResPathUtils._texturePath + path;
  }

  static getCommonTexturePath(path: string): string {
    return ResPathUtils._rootPath + ResPathUtils._commonTexturePath + path;
  }

  static getStoriesPathPath(name: string): string {
    return ResPathUtils._rootPath + ResPathUtils._storiesPath + name;
  }

  static getBgmPath(name: string): string {
    return ResPathUtils._rootPath + ResPathUtils.BgmPath + name;
  }

  static getSoundPath(name: string): string {
    return ResPathUtils._rootPath + ResPathUtils.SoundPath + name;
  }

  static getOldUIEffectPath(name: string): string {
    return `${ResPathUtils._rootPath}spine/ui/${name}/${name}`;
  }

  static getNewUIEffectPath(name: string): string {
    return `${ResPathUtils._rootPath}spine/newui/${name}/${name}`;
  }

  static getModelPath(path: string): string {
    return ResPathUtils._modelPath + path;
  }

  /** Icons and pictures that data tables name. Some rows hold the whole path already. */
  static getShuzhiPath(name = ''): string {
    if (!name.includes(ResPathUtils._shuzhiPath)) return ResPathUtils._shuzhiPath + name;
    LogMgr.log('已是资源路径', name);
    return name;
  }

  static getActivityEntranceIconPath(name: string): string {
    return `${ResPathUtils._activityExtRootPath}entranceIcon/${name}`;
  }

  static getActivityExtPath(folder: string | number, name: string): string {
    return `${ResPathUtils._activityExtRootPath}ext/${folder}/${name}`;
  }
}
