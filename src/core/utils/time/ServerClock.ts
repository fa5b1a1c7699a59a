import { clock } from '#runtime/Clock';
import { LogMgr } from '#runtime/LogMgr';
import { single } from '#runtime/single';

/**
 * The server's time and zone, in whole seconds. The game manager sets them from the server's stamps.
 *
 * There are two scales. The server clock counts from the epoch and suits everything that the server sends. The
 * shifted clock is ahead of it by the distance between the server's zone and the device's; the rules on days and
 * hours give their times on it. `ServerDate` reads a shifted time.
 */
export class ServerClock {
  static get Ins(): ServerClock {
    return single(ServerClock);
  }

  /**
   * Seconds that the device's zone is ahead of UTC. Stays as it was at the start, even if the device changes to summer
   * time, so that shifted times stay comparable for the whole run.
   */
  readonly deviceZone = -60 * new Date(clock.now()).getTimezoneOffset();
  /** Server time minus device time, in seconds. */
  timeDvalue = 0;
  /** Time at which the server opened, on the server clock; 0 until the first game login. */
  serverOpenDt = 0;
  /** The server's zone in whole hours, its name, and the start of its text. */
  Timezone_Num = 8;
  Timezone_Name = 'UTC+8';
  Timezone_NumName = '+08';
  /** Seconds that the server's zone is ahead of UTC. Until the server has sent it, the device's zone is used. */
  private zone = this.deviceZone;

  /** Seconds that the server's zone is ahead of the device's. */
  get timeZoneOffset(): number {
    return this.zone - this.deviceZone;
  }

  /** The server clock, or with false the shifted clock. */
  serverTime(utc = true): number {
    const time = Math.ceil(clock.now() / 1000) + this.timeDvalue;
    return utc ? time : this.changeLocalTime(time);
  }

  /** A time of the server clock on the shifted clock. */
  changeLocalTime(time: number): number {
    return time + this.timeZoneOffset;
  }

  /** Sets the clock by a timestamp of the server, and the zone if it sends one: "+08", "-0330" or "+05:30". */
  sync(serverTime: number, zone = ''): void {
    // Replies without a timestamp leave the clock as it is.
    if (serverTime > 0) this.timeDvalue = serverTime - Math.ceil(clock.now() / 1000);
    if (zone) this.setZone(zone);
  }

  private setZone(text: string): void {
    const [, sign, hours, minutes = '0'] = /^([+-])(\d\d?):?(\d\d)?$/.exec(text) ?? [];
    if (!sign) {
      LogMgr.logWarning('Unknown time zone', text);
      return;
    }
    const way = sign === '+' ? 1 : -1;
    this.zone = way * (Number(hours) * 3600 + Number(minutes) * 60);
    this.Timezone_Num = way * Number(hours);
    this.Timezone_Name = `UTC${sign}${Number(hours)}${Number(minutes) ? `:${minutes}` : ''}`;
    this.Timezone_NumName = text.slice(0, 3);
    LogMgr.log('更新时区', this.Timezone_Num, this.Timezone_NumName, this.timeZoneOffset);
  }
}
