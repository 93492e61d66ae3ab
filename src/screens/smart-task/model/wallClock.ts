type Mode = "date" | "time";

/** The initial value of a picker: the date or time in `value`, or the current moment if `value` can't be read. */
export function parseToDate(mode: Mode, value: string) {
  const [first = NaN, second = NaN, third = NaN] = value.split(mode === "date" ? "-" : ":").map(Number);
  const now = new Date();
  if (mode === "date") return first && second && third ? new Date(first, second - 1, third, 12) : now;
  const { length } = value.split(":");
  if (length < 2 || Number.isNaN(first) || Number.isNaN(second)) return now;
  return new Date(now.getFullYear(), now.getMonth(), now.getDate(), first, second);
}

const twoDigits = (number: number) => String(number).padStart(2, "0");

export const textOfDate = (mode: Mode, date: Date) =>
  mode === "date"
    ? `${date.getFullYear()}-${twoDigits(date.getMonth() + 1)}-${twoDigits(date.getDate())}`
    : `${twoDigits(date.getHours())}:${twoDigits(date.getMinutes())}`;
