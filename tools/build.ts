import { must } from './run.ts';

/** The settings of a build: environment variables that end up as constants of the client. */
const SETTINGS = [
  'VUDO_ADDRESS',
  'REST_API_ADDRESS',
  'VUDO2_MOBILE_ADDRESS',
  'FACE_ADDRESS',
  'GOOGLE_MAPS_API_KEY',
  'KIOSK_ORIGIN',
];

const given = SETTINGS.filter((name) => process.env[name]);
const defines = given.flatMap((name) => ['--define', `BUILD_${name}=${JSON.stringify(process.env[name])}`]);
await must('ng', ['build', ...defines, ...process.argv.slice(2)]);
