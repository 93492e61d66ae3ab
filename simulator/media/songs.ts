/**
 * Short songs of our own: chords with a bass, a melody in eighth notes, and drums. Notes are counted in semitones from
 * A4. In a melody, "." is a rest.
 */
type Song = { seconds: number; beatsAMinute: number; chords: string[]; tune: string };

export const songs: Record<string, Song> = {
  bright_morning: {
    seconds: 16,
    beatsAMinute: 120,
    chords: ["-9 -5 -2", "-14 -10 -7", "-12 -9 -5", "-16 -12 -9"],
    tune: "3 7 10 7 12 10 7 . 5 10 14 10 5 2 . 5 3 7 12 7 10 7 3 . 3 8 12 8 7 3 2 .",
  },
  night_drive: {
    seconds: 12,
    beatsAMinute: 100,
    chords: ["-12 -9 -5", "-16 -12 -9", "-9 -5 -2", "-14 -10 -7"],
    tune: "0 . 3 7 . 3 0 . -4 . 0 3 . 0 -4 . 3 . 7 10 . 7 3 . 2 . 5 10 9 5 2 .",
  },
};

/** Resolves to the song as a WAV file with 16 bits. This runs in a browser, because Node cannot make sounds. */
export async function renderSong({ seconds, beatsAMinute, chords, tune }: Song) {
  const rate = 44_100;
  const context = new OfflineAudioContext(1, seconds * rate, rate);
  const master = new GainNode(context, { gain: 0.5 });
  const limiter = new DynamicsCompressorNode(context, { threshold: -12 });
  master.connect(limiter).connect(context.destination);
  const beat = 60 / beatsAMinute;
  const notes = tune.split(" ").map(Number);

  function note(semitones: number, at: number, length: number, type: OscillatorType, loud: number, cutoff: number) {
    const tone = new OscillatorNode(context, { type, frequency: 440 * 2 ** (semitones / 12) });
    const filter = new BiquadFilterNode(context, { frequency: cutoff });
    const gain = new GainNode(context, { gain: 0 });
    gain.gain.setValueAtTime(0, at);
    gain.gain.linearRampToValueAtTime(loud, at + 0.008);
    gain.gain.exponentialRampToValueAtTime(0.001, at + length);
    tone.connect(filter).connect(gain).connect(master);
    tone.start(at);
    tone.stop(at + length);
  }
  function drum(at: number) {
    const tone = new OscillatorNode(context);
    const gain = new GainNode(context);
    tone.frequency.setValueAtTime(150, at);
    tone.frequency.exponentialRampToValueAtTime(42, at + 0.12);
    gain.gain.setValueAtTime(0.9, at);
    gain.gain.exponentialRampToValueAtTime(0.001, at + 0.3);
    tone.connect(gain).connect(master);
    tone.start(at);
    tone.stop(at + 0.3);
  }
  const hiss = new AudioBuffer({ length: 2_000, sampleRate: rate });
  hiss.getChannelData(0).forEach((_, i, samples) => (samples[i] = Math.sin(i * i * 12.9898) * (1 - i / 2_000) ** 3));
  function cymbal(at: number) {
    const source = new AudioBufferSourceNode(context, { buffer: hiss });
    const gain = new GainNode(context, { gain: 0.12 });
    source
      .connect(new BiquadFilterNode(context, { type: "highpass", frequency: 6_000 }))
      .connect(gain)
      .connect(master);
    source.start(at);
  }

  for (let count = 0; count * beat < seconds; count++) {
    const at = count * beat;
    const chord = chords[Math.floor(count / 4) % chords.length]!.split(" ").map(Number);
    drum(at);
    cymbal(at + beat / 2);
    note(chord[0]! - 24, at, beat * 0.9, "sawtooth", 0.5, 420);
    if (count % 4 === 0) for (const tone of chord) note(tone, at, beat * 4, "sawtooth", 0.09, 1_400);
    for (const half of [0, 1]) {
      const tone = notes[(count * 2 + half) % notes.length]!;
      if (!Number.isNaN(tone)) note(tone, at + (half * beat) / 2, beat, "triangle", 0.32, 4_000);
    }
  }

  const samples = (await context.startRendering()).getChannelData(0);
  const wave = new DataView(new ArrayBuffer(44 + samples.length * 2));
  const text = (at: number, word: string) => [...word].forEach((sign, i) => wave.setUint8(at + i, sign.charCodeAt(0)));
  text(0, "RIFF");
  wave.setUint32(4, 36 + samples.length * 2, true);
  text(8, "WAVEfmt ");
  wave.setUint32(16, 16, true);
  wave.setUint16(20, 1, true);
  wave.setUint16(22, 1, true);
  wave.setUint32(24, rate, true);
  wave.setUint32(28, rate * 2, true);
  wave.setUint16(32, 2, true);
  wave.setUint16(34, 16, true);
  text(36, "data");
  wave.setUint32(40, samples.length * 2, true);
  samples.forEach((sample, i) => wave.setInt16(44 + i * 2, Math.max(-1, Math.min(1, sample)) * 32_767, true));
  return new Uint8Array(wave.buffer);
}
