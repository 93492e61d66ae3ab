import { randomUUID } from "node:crypto";

export type Document = {
  id: string;
  name: string;
  size: number;
  text: string;
  /** In milliseconds since 1970. */
  uploadedAt: number;
  parsedAt: number;
};
export type Group = { id: string; name: string; documents: Document[] };

const about = `The museum was founded in 1964 by the sisters Ada and Ruth Lindqvist in a former tram depot. Today it shows 2,300 objects on three floors and welcomes about 180,000 visitors a year.

The tour starts in the entrance hall below the glass roof. On the ground floor visitors see the workshop of 1890, with the steam engine that still runs every day at 11:00 and 15:00.

The first floor shows how people learned to fly. Please do not touch the paper gliders: they are older than anyone in your group. The second floor belongs to the robots. Children may shake hands with the ones that wear a green ribbon.

Lifts are beside the cloakroom. Strollers and wheelchairs can be borrowed free of charge.`;

export const createDocument = (name: string, text: string, uploadedAt: string | number, parseMs = 0): Document => ({
  id: randomUUID(),
  name,
  size: Buffer.byteLength(text),
  text,
  uploadedAt: Number(new Date(uploadedAt)),
  parsedAt: Number(new Date(uploadedAt)) + parseMs,
});
export const createGroup = (name: string, documents: Document[] = []): Group => ({ id: randomUUID(), name, documents });

/** The service's name for the group that every robot has. */
export const DEFAULT_GROUP = "default_kb";

const many = (count: number, name: (i: number) => string) =>
  Array.from({ length: count }, (_, i) => createDocument(name(i + 1), about, `2026-11-${10 + i}T09:30:00Z`));

/** The documents of the robot that exists from the start. */
export const initialGroups = () => [
  createGroup("Museum", [
    createDocument("Visitor guide 2027.pdf", about, "2026-12-28T14:05:00Z"),
    createDocument(
      "Opening hours and tickets.docx",
      "Open from 10:00 to 18:00, closed on Mondays.",
      "2026-12-28T14:02:00Z",
    ),
    createDocument("Founders and history.txt", about, "2026-12-21T09:40:00Z"),
    createDocument("Floor plan (scan).pdf", "", "2026-12-19T17:16:00Z"),
  ]),
  createGroup(
    DEFAULT_GROUP,
    many(3, (i) => `Getting started, part ${i}.pdf`),
  ),
  createGroup(
    "Sales",
    many(12, (i) => `Price list ${i}.docx`),
  ),
  createGroup("Training library"),
];
