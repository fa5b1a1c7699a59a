import { type HotUpdateEvents, HotUpdateEventType } from '#core/hotUpdate/HotUpdateEventType';
import { aimAt, type ManifestText, readManifest } from '#core/hotUpdate/manifestFiles';
import {
  type HotUpdateService,
  type NativeServices,
  nativeServices,
  UNINITED,
  type UpdateEvent,
  UpdateEventCode,
} from '#core/hotUpdate/NativeServices';
import { verifyFile } from '#core/hotUpdate/verifyFile';
import { reloadPage } from '#engine/host/page';
import { storage } from '#engine/host/storage';
import { clock } from '#runtime/Clock';
import { i18n } from '#runtime/i18n';
import { Listener } from '#runtime/Listener';
import { single } from '#runtime/single';
import { GameMgr } from './GameMgr';

/** Seconds between a finished update and the restart. */
const RESTART_DELAY = 1;
/** Storage key that the host reads when it starts. */
const SEARCH_PATHS_KEY = 'HotUpdateSearchPaths';

enum Phase {
  Idle,
  Running,
  /** All files are updated, and the game is about to restart. */
  Finished,
}

/** Updates the scripts and art of the native app to the channel's version. */
export class HotUpdateMgr extends Listener<HotUpdateEvents> {
  /** Undefined on other hosts. */
  static get Ins(): HotUpdateMgr | undefined {
    return nativeServices() && single(HotUpdateMgr);
  }

  readonly MAX_RETRY_NUM = 3;
  /** The manifest inside the package. */
  readonly localProjectManifestPath = 'src/project.manifest';
  /** The version of the scripts that run. */
  readonly curJsVer: string;
  private readonly native = nativeServices() as NativeServices;
  private readonly storagePath = `${this.native.files.getWritablePath()}hotUpdateDir`;
  private readonly storedManifestPath = `${this.storagePath}/project.manifest`;
  private readonly service: HotUpdateService;
  private isChecked = false;
  private phase = Phase.Idle;
  private version = '';
  private retries = 0;

  constructor() {
    super();
    const { files } = this.native;
    this.log('热更资源写入目录 : ', this.storagePath);
    this.service = this.native.createHotUpdate('', this.storagePath, (a, b) => this.compareVersions(a, b));
    this.service.setVerifyCallback((path, file) => verifyFile(files, path, file));
    const manifest =
      readManifest(files, this.storedManifestPath) ?? readManifest(files, this.localProjectManifestPath);
    this.curJsVer = String(manifest?.version ?? '');
  }

  /** Whether the channel's version differs from the installed one. Only the first call in a run can return true. */
  checkUpdate(version: string): boolean {
    if (!version) {
      this.logError('版本号不能为空');
      return false;
    }
    if (this.isChecked) {
      this.log('已经检测过热更');
      return false;
    }
    this.isChecked = true;
    const differs = this.compareVersions(this.curJsVer, version) !== 0;
    if (!differs) this.log('已经是最新版本');
    return differs;
  }

  startUpdate(version: string): void {
    if (this.phase !== Phase.Idle) {
      this.logError('正在更新中。。。');
      return;
    }
    this.phase = Phase.Running;
    this.version = version;
    if (this.service.getState() === UNINITED && !this.loadManifest()) return;
    this.service.setEventCallback((event) => this.onEvent(event));
    this.service.update();
  }

  /** Retries the failed files, or the whole update if it didn't start. Returns false when no retries are left. */
  _retry(): boolean {
    if (this.phase === Phase.Finished) return false;
    if (this.phase === Phase.Running && this.retries >= this.MAX_RETRY_NUM) {
      this.retries = 0;
      this.fail(i18n('更新失败'));
      return false;
    }
    this.fail(i18n('正在尝试重新下载失败的资源，请稍候. . .'));
    if (this.phase === Phase.Idle) this.startUpdate(this.version);
    else {
      this.retries++;
      this.service.downloadFailedAssets();
    }
    return true;
  }

  /** Any other version counts as newer, as a channel may return to an older one. */
  private compareVersions(current: string, remote: string): number {
    this.log(`自定义版本对比函数: 当前版本： ${current}, 远程版本： ${remote}`);
    return current === remote ? 0 : -1;
  }

  /** Loads the device's newest manifest into the service, pointed at the version to install. */
  private loadManifest(): boolean {
    const { files } = this.native;
    const manifest = this.chooseManifest();
    if (!manifest) {
      this.end(i18n('为找到本地应用包内的manifest文件'));
      return false;
    }
    if (!aimAt(manifest, this.version)) {
      this.logError('Refused a manifest address without https', manifest.packageUrl);
      this.end(noRemoteManifest());
      return false;
    }
    const text = JSON.stringify(manifest);
    if (!files.isDirectoryExist(this.storagePath)) files.createDirectory(this.storagePath);
    const isWritten = files.writeStringToFile(text, this.storedManifestPath);
    this.log('storagePath:', this.storagePath, '，写入文件：', isWritten);
    this.service.loadLocalManifest(this.native.createManifest(text, this.storagePath), this.storagePath);
    this.log('动态热更地址：', this.service.getLocalManifest().getManifestFileUrl());
    return true;
  }

  private chooseManifest(): ManifestText | undefined {
    const { files } = this.native;
    const stored = readManifest(files, this.storedManifestPath);
    if (stored) {
      this.log('存在缓存manifest文件：', this.storedManifestPath);
      return stored;
    }
    this.log('不存在缓存manifest文件，使用包内文件：', this.localProjectManifestPath);
    return readManifest(files, this.localProjectManifestPath);
  }

  private onEvent(event: UpdateEvent): void {
    const note = (text: string) => {
      this.log(text, event.getMessage());
      return text;
    };
    switch (event.getEventCode()) {
      case UpdateEventCode.ERROR_NO_LOCAL_MANIFEST:
        this.end(note(i18n('为找到本地应用包内的manifest文件')));
        break;
      case UpdateEventCode.ERROR_DOWNLOAD_MANIFEST:
      case UpdateEventCode.ERROR_PARSE_MANIFEST:
        this.end(note(noRemoteManifest()));
        break;
      case UpdateEventCode.UPDATE_PROGRESSION: {
        note(i18n('资源更新'));
        const size = `${megabytes(event.getDownloadedBytes())}/${megabytes(event.getTotalBytes())}M`;
        this.dispatchEvent(HotUpdateEventType.UpdateProgression, event.getPercent(), size);
        break;
      }
      case UpdateEventCode.ALREADY_UP_TO_DATE:
        this.goOn(note(i18n('已经是最新版本')));
        break;
      case UpdateEventCode.UPDATE_FINISHED:
        this.finish(note(i18n('更新成功')));
        break;
      case UpdateEventCode.UPDATE_FAILED: {
        const text = note(i18n('更新失败'));
        if (this._retry()) this.fail(text + i18n('，正常重新尝试更新中...'));
        break;
      }
      case UpdateEventCode.ERROR_UPDATING:
        this.log(i18n('资源下载失败'), event.getAssetId(), event.getMessage());
        break;
      case UpdateEventCode.ERROR_DECOMPRESS:
        note(i18n('资源解压失败'));
        break;
    }
  }

  private fail(text: string): void {
    this.dispatchEvent(HotUpdateEventType.HotUpdateFail, text);
  }

  /** Ends an update that has failed. It may be started again. */
  private end(text: string): void {
    this.service.setEventCallback(undefined);
    this.phase = Phase.Idle;
    this.fail(text);
  }

  /** Ends an update that found nothing new, and restarts the login, which now passes the version check. */
  private goOn(text: string): void {
    this.service.setEventCallback(undefined);
    this.phase = Phase.Idle;
    this.dispatchEvent(HotUpdateEventType.HotUpdateSuccess, text);
    GameMgr.Ins.restart();
  }

  /** Gives the updated files precedence over those of the package from the next start on, and restarts the game. */
  private finish(text: string): void {
    const { files } = this.native;
    this.phase = Phase.Finished;
    this.retries = 0;
    this.service.setEventCallback(undefined);
    this.dispatchEvent(HotUpdateEventType.HotUpdateSuccess, text);
    const paths = [...this.service.getLocalManifest().getSearchPaths(), ...files.getSearchPaths()];
    this.log('searchPaths', paths);
    storage.setItem(SEARCH_PATHS_KEY, JSON.stringify(paths));
    files.setSearchPaths(paths);
    clock.after(RESTART_DELAY, () => {
      this.dispatchEvent(HotUpdateEventType.HotUpdateSuccess, i18n('重新启动游戏中...'));
      reloadPage();
    });
  }
}

function noRemoteManifest(): string {
  return i18n('下载远程manifest失败') + i18n('或解析远程manifest失败');
}

/** With two decimals at most. */
function megabytes(bytes: number): number {
  return Math.floor((bytes / 1048576) * 100) / 100;
}
