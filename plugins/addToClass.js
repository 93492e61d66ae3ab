/** Inserts lines of Kotlin at the start of a class, for `withMainActivity` and similar functions. */
module.exports = (name, lines) => (c) => {
  const start = new RegExp(`class ${name} .*\\{\\n`);
  if (!start.test(c.modResults.contents)) throw new Error(`${name} has changed its form`);
  if (!c.modResults.contents.includes(lines))
    c.modResults.contents = c.modResults.contents.replace(start, `$&${lines}`);
  return c;
};
