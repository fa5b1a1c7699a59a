// The drawing library looks at the browser while it loads; the logic of the engine runs without one.
globalThis.navigator ??= { userAgent: 'node', platform: 'node', language: 'zh-CN' } as Navigator;
