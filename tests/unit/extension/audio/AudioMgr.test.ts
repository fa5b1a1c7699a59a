import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { registry } from '#engine/assets/AssetRegistry';
import { AudioClip } from '#engine/assets/AudioClip';
import { audioEngine } from '#engine/audio/AudioEngine';
import { runFrame } from '#engine/scene/frame';
import { AudioEventType } from '#extension/audio/AudioEventType';
import { AudioMgr, type AudioSettings } from '#extension/audio/AudioMgr';
import { ResourceManager } from '#extension/resources/ResourceManager';
import { clock } from '#runtime/Clock';
import { TimeMgr } from '#runtime/TimeMgr';
import { useFiles } from '#tests/unit/engine/assets/fakeAssets';

clock.takeOver();
clock.onFrame((dt) => {
  TimeMgr.Ins.onUpdate(dt);
  runFrame(dt);
});
ResourceManager.sInstance.init(1, 1);

/** What the speakers are told, in place of the engine. */
class Speakers {
  readonly sounds = new Map<number, { name: string; volume: number; paused: boolean; end?: () => void }>();

  constructor() {
    const { sounds } = this;
    vi.spyOn(audioEngine, 'play').mockImplementation(({ name }: AudioClip, _loop, volume) => {
      sounds.set(sounds.size + 1, { name, volume, paused: false });
      return sounds.size;
    });
    const change = (id: number, facts: object) => Object.assign(sounds.get(id) ?? {}, facts);
    vi.spyOn(audioEngine, 'setVolume').mockImplementation((id, volume) => void change(id, { volume }));
    vi.spyOn(audioEngine, 'setFinishCallback').mockImplementation((id, end) => void change(id, { end }));
    vi.spyOn(audioEngine, 'pause').mockImplementation((id) => void change(id, { paused: true }));
    vi.spyOn(audioEngine, 'resume').mockImplementation((id) => void change(id, { paused: false }));
    vi.spyOn(audioEngine, 'stop').mockImplementation((id) => void change(id, { name: '' }));
  }

  /** The sounds that are heard, with their volumes. */
  get heard(): string[] {
    const playing = [...this.sounds.values()].filter(({ name, paused }) => name && !paused);
    return playing.map(({ name, volume }) => `${name} ${Math.round(volume * 100)}`);
  }
}

const paths = [
  'bgm/bgm',
  'bgm/war',
  'sound/common/click',
  'sound/common/win',
  'sound/voices/hi',
  'sound/voices/bye',
];
const manifest = Object.fromEntries(paths.map((path) => [`audio/${path}.mp3`, path]));
const files = {
  'assets/resources/manifest.json': manifest,
  ...Object.fromEntries(paths.map((path) => [`assets/resources/${path}`, 'sound'])),
};

let manager: AudioMgr;
let speakers: Speakers;
let asked: string[];

beforeEach(() => {
  vi.spyOn(console, 'warn').mockReturnValue();
  asked = useFiles(files);
  speakers = new Speakers();
  manager = new AudioMgr();
});
afterEach(async () => {
  manager.stopSound();
  manager.playBgm('');
  manager.bgmEnabled = false;
  await clock.advance(5000);
  vi.restoreAllMocks();
});

function init(settings: Partial<AudioSettings> = {}): void {
  const all = { bgmEnabled: true, soundEnabled: true, bgmVolume: 1, soundVolume: 1, ...settings };
  manager.init('resources/audio/bgm/', 'resources/audio/sound/', all);
}

it('keeps still until it is initialised, and remembers the music', async () => {
  manager.playBgm('bgm');
  manager.playSound('click');
  await clock.advance(100);
  expect(asked).toEqual([]);
  init({ bgmVolume: 0.5 });
  manager.resumeBgm();
  await clock.advance(2000);
  expect(speakers.heard).toEqual(['bgm 50']);
});

describe('music', () => {
  beforeEach(async () => {
    init({ bgmVolume: 0.8 });
    manager.playBgm('bgm');
    await clock.advance(0);
  });

  it('comes up slowly, also after a pause that cut this short', async () => {
    expect(speakers.heard).toEqual(['bgm 0']);
    await clock.advance(750);
    expect(speakers.heard).toEqual(['bgm 40']);
    manager.bgmEnabled = false;
    expect(speakers.heard).toEqual([]);
    manager.bgmEnabled = true;
    expect(speakers.heard).toEqual(['bgm 0']);
    await clock.advance(300);
    manager.pauseBgm();
    manager.playBgm('bgm');
    await clock.advance(1600);
    expect(speakers.heard).toEqual(['bgm 80']);
    expect(speakers.sounds.size).toBe(1);
  });

  it('gives way to other music, and follows its volume', async () => {
    manager.playBgm('war');
    expect(speakers.heard).toEqual([]);
    await clock.advance(1600);
    manager.bgmVolume = 0.3;
    expect(speakers.heard).toEqual(['war 30']);
    manager.bgmVolume = 0;
    expect(speakers.heard).toEqual(['war 0']);
  });

  it('that was asked for while the music was off is the one that comes', async () => {
    manager.bgmEnabled = false;
    manager.playBgm('war');
    manager.bgmEnabled = true;
    await clock.advance(1600);
    expect(speakers.heard).toEqual(['war 80']);
  });

  it('stays off when it was switched off before its file came', async () => {
    manager.playBgm('war');
    manager.bgmEnabled = false;
    await clock.advance(1600);
    expect(speakers.heard).toEqual([]);
    manager.bgmEnabled = true;
    await clock.advance(1600);
    expect(speakers.heard).toEqual(['war 80']);
  });

  it('whose file fails is tried again every 2 s, until other music is wanted', async () => {
    const load = vi.spyOn(ResourceManager.sInstance, 'load');
    manager.playBgm('lost');
    await clock.advance(5000);
    expect(load).toHaveBeenCalledTimes(3);
    manager.playBgm('war');
    await clock.advance(5000);
    expect(load).toHaveBeenCalledTimes(4);
    expect(speakers.heard).toEqual(['war 80']);
  });
});

describe('sounds and voices', () => {
  beforeEach(() => init({ soundVolume: 0.9 }));

  it('play once, side by side, and let go of their clips', async () => {
    manager.playSound('click');
    manager.playSound('click');
    manager.playSound('lost');
    manager.playSound('win');
    await clock.advance(0);
    expect(speakers.heard).toEqual(['click 90', 'click 90', 'win 90']);
    for (const { end } of speakers.sounds.values()) end?.();
    await clock.advance(3000);
    expect([...registry]).toEqual([]);
  });

  it('stay away when enough others are heard, but come again later', async () => {
    for (let i = 0; i < 4; i++) manager.playSound('click', 3);
    manager.playSound('win');
    await clock.advance(0);
    expect(speakers.heard).toEqual(['click 90', 'click 90', 'click 90', 'win 90']);
    for (const { end } of speakers.sounds.values()) end?.();
    manager.playSound('click', 3);
    expect(manager.soundCount).toBe(1);
  });

  it('that are short never come twice quite alike; music keeps its pitch', async () => {
    vi.spyOn(AudioClip.prototype, 'duration', 'get').mockReturnValue(0.1);
    for (let i = 0; i < 5; i++) manager.playSound('click');
    manager.playBgm('bgm');
    await clock.advance(0);
    const rates = vi.mocked(audioEngine.play).mock.calls.map(([{ name }, , , rate = 1]) => [name, rate]);
    const short = rates.filter(([name]) => name === 'click').map(([, rate]) => Number(rate));
    expect(new Set(short).size).toBe(5);
    expect(short.every((rate) => Math.abs(rate - 1) <= 0.04)).toBe(true);
    expect(rates).toContainEqual(['bgm', 1]);
  });

  it.each([
    ['replace one another', true, ['click 90', 'bye 100']],
    ['overlap when they are told to', false, ['click 90', 'hi 100', 'bye 100']],
  ])('voices %s', async (_, stopOthers, heard) => {
    manager.playSound('click');
    manager.playVoice('hi');
    await clock.advance(0);
    manager.playVoice('bye', stopOthers);
    await clock.advance(0);
    expect(speakers.heard).toEqual(heard);
    manager.soundEnabled = false;
    manager.playVoice('hi');
    await clock.advance(0);
    expect(speakers.heard).toEqual([]);
  });
});

it('tells of each change once, and keeps values within their bounds', () => {
  const told: unknown[] = [];
  for (let event = 0; event <= AudioEventType.VibrateShort; event++) {
    manager.addListener(event, (_, values) => told.push([AudioEventType[event], ...values]));
  }
  for (let i = 0; i < 2; i++) {
    Object.assign(manager, { bgmVolume: -0.2, voiceVolume: 0.5, soundVolume: 0.4, dadeTime: 12 });
    Object.assign(manager, { soundEnabled: false, bgmEnabled: false });
  }
  manager.voiceVolume = 1.5;
  manager.vibrateShort();
  expect([manager.bgmVolume, manager.voiceVolume, manager.dadeTime]).toEqual([0, 1, 10]);
  expect(told.flat()).toEqual([
    'BgmVolumeUpdate',
    'VoiceVolumeUpdate',
    'SoundVolumeUpdate',
    'SoundEnableupdate',
    'BgmEnableUpdate',
    'VoiceVolumeUpdate',
    'VibrateShort',
  ]);
});
