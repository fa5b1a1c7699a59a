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

/** Replaces the audio engine, and records the sounds that it should play. */
class FakeAudioEngine {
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

  /** Names and volumes of the sounds that are playing. */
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
let engine: FakeAudioEngine;
let requests: string[];

beforeEach(() => {
  vi.spyOn(console, 'warn').mockReturnValue();
  requests = useFiles(files);
  engine = new FakeAudioEngine();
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
  const allSettings = { bgmEnabled: true, soundEnabled: true, bgmVolume: 1, soundVolume: 1, ...settings };
  manager.init('resources/audio/bgm/', 'resources/audio/sound/', allSettings);
}

it('is silent until it is initialised, and then plays the music requested before', async () => {
  manager.playBgm('bgm');
  manager.playSound('click');
  await clock.advance(100);
  expect(requests).toEqual([]);
  init({ bgmVolume: 0.5 });
  manager.resumeBgm();
  await clock.advance(2000);
  expect(engine.heard).toEqual(['bgm 50']);
});

describe('music', () => {
  beforeEach(async () => {
    init({ bgmVolume: 0.8 });
    manager.playBgm('bgm');
    await clock.advance(0);
  });

  it('fades in, also after a pause during the fade', async () => {
    expect(engine.heard).toEqual(['bgm 0']);
    await clock.advance(750);
    expect(engine.heard).toEqual(['bgm 40']);
    manager.bgmEnabled = false;
    expect(engine.heard).toEqual([]);
    manager.bgmEnabled = true;
    expect(engine.heard).toEqual(['bgm 0']);
    await clock.advance(300);
    manager.pauseBgm();
    manager.playBgm('bgm');
    await clock.advance(1600);
    expect(engine.heard).toEqual(['bgm 80']);
    expect(engine.sounds.size).toBe(1);
  });

  it('is replaced by other music, and follows the volume setting', async () => {
    manager.playBgm('war');
    expect(engine.heard).toEqual([]);
    await clock.advance(1600);
    manager.bgmVolume = 0.3;
    expect(engine.heard).toEqual(['war 30']);
    manager.bgmVolume = 0;
    expect(engine.heard).toEqual(['war 0']);
  });

  it('that was requested while the music was off starts when it is switched on', async () => {
    manager.bgmEnabled = false;
    manager.playBgm('war');
    manager.bgmEnabled = true;
    await clock.advance(1600);
    expect(engine.heard).toEqual(['war 80']);
  });

  it('stays off when it was switched off before its file had loaded', async () => {
    manager.playBgm('war');
    manager.bgmEnabled = false;
    await clock.advance(1600);
    expect(engine.heard).toEqual([]);
    manager.bgmEnabled = true;
    await clock.advance(1600);
    expect(engine.heard).toEqual(['war 80']);
  });

  it('whose file fails is loaded again every 2 s, until other music is requested', async () => {
    const load = vi.spyOn(ResourceManager.sInstance, 'load');
    manager.playBgm('lost');
    await clock.advance(5000);
    expect(load).toHaveBeenCalledTimes(3);
    manager.playBgm('war');
    await clock.advance(5000);
    expect(load).toHaveBeenCalledTimes(4);
    expect(engine.heard).toEqual(['war 80']);
  });
});

describe('sounds and voices', () => {
  beforeEach(() => init({ soundVolume: 0.9 }));

  it('play once, at the same time, and release their clips', async () => {
    manager.playSound('click');
    manager.playSound('click');
    manager.playSound('lost');
    manager.playSound('win');
    await clock.advance(0);
    expect(engine.heard).toEqual(['click 90', 'click 90', 'win 90']);
    for (const { end } of engine.sounds.values()) end?.();
    await clock.advance(3000);
    expect([...registry]).toEqual([]);
  });

  it('are skipped while their maximum number is playing, but not later', async () => {
    for (let i = 0; i < 4; i++) manager.playSound('click', 3);
    manager.playSound('win');
    await clock.advance(0);
    expect(engine.heard).toEqual(['click 90', 'click 90', 'click 90', 'win 90']);
    for (const { end } of engine.sounds.values()) end?.();
    manager.playSound('click', 3);
    expect(manager.soundCount).toBe(1);
  });

  it('that are short vary in pitch; music keeps its pitch', async () => {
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
    ['overlap on request', false, ['click 90', 'hi 100', 'bye 100']],
  ])('voices %s', async (_, stopOthers, heard) => {
    manager.playSound('click');
    manager.playVoice('hi');
    await clock.advance(0);
    manager.playVoice('bye', stopOthers);
    await clock.advance(0);
    expect(engine.heard).toEqual(heard);
    manager.soundEnabled = false;
    manager.playVoice('hi');
    await clock.advance(0);
    expect(engine.heard).toEqual([]);
  });
});

it('reports each change once, and keeps values within their limits', () => {
  const events: unknown[] = [];
  for (let event = 0; event <= AudioEventType.VibrateShort; event++) {
    manager.addListener(event, (_, values) => events.push([AudioEventType[event], ...values]));
  }
  for (let i = 0; i < 2; i++) {
    Object.assign(manager, { bgmVolume: -0.2, voiceVolume: 0.5, soundVolume: 0.4, dadeTime: 12 });
    Object.assign(manager, { soundEnabled: false, bgmEnabled: false });
  }
  manager.voiceVolume = 1.5;
  manager.vibrateShort();
  expect([manager.bgmVolume, manager.voiceVolume, manager.dadeTime]).toEqual([0, 1, 10]);
  expect(events.flat()).toEqual([
    'BgmVolumeUpdate',
    'VoiceVolumeUpdate',
    'SoundVolumeUpdate',
    'SoundEnableupdate',
    'BgmEnableUpdate',
    'VoiceVolumeUpdate',
    'VibrateShort',
  ]);
});
