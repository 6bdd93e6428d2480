/** In the words of the cases that screens depend on. What is absent is the usual. */
export interface DoctorSample {
  id: string;
  name: string;
  specialties: string[];
  /** No longer works there. */
  isGone?: boolean;
  /** Through whom appointments are booked. An empty list: booking is offered, but there is no channel yet. */
  booking?: ('MEDICOSEARCH' | 'GOSCHEDULE' | 'ONEDOC')[];
  takesNoNewPatients?: boolean;
  /** Shares documents alone, not with the whole practice. */
  connects?: Connects;
}

export interface Connects {
  /** What comes of a request for a connection; absent: yes. */
  answer?: 'NO' | 'NEVER';
  /** Sends documents, but takes none. */
  onlySends?: boolean;
  onlyQuadrix?: boolean;
}

export interface PracticeSample {
  id: string;
  name: string;
  /** None: nobody knows where it is. */
  street?: string;
  zipcode?: string;
  /** What kind of institution it is; a medical practice when absent. */
  code?: string;
  isGone?: boolean;
  isOfUnknownType?: boolean;
  /** Shares documents as a whole, for all its doctors. */
  connects?: Connects;
  takesMessages?: boolean;
  doctors: DoctorSample[];
}

export const PRACTICES: PracticeSample[] = [
  {
    // Everybody's family practice.
    id: 'praxis-am-see',
    name: 'Praxis am See',
    street: 'Seestrasse 5',
    zipcode: '8002',
    connects: {},
    takesMessages: true,
    doctors: [
      { id: 'anna-frei', name: 'Dr. med. Anna Frei', specialties: ['1051'], booking: ['ONEDOC'] },
      { id: 'beat-imhof', name: 'Dr. med. Beat Imhof', specialties: ['1040', '1019', '1016'] },
      { id: 'claire-morand', name: 'Dr. med. Claire Morand', specialties: ['1006'] },
    ],
  },
  {
    id: 'praxis-bahnhofstrasse',
    name: 'Praxis Bahnhofstrasse',
    street: 'Bahnhofstrasse 20',
    zipcode: '8001',
    doctors: [
      {
        id: 'regula-staempfli',
        name: 'Dr. med. Regula Stämpfli',
        specialties: ['1051'],
        booking: ['MEDICOSEARCH'],
      },
      {
        id: 'jonas-egli',
        name: 'Dr. med. Jonas Egli',
        specialties: ['1021'],
        booking: ['MEDICOSEARCH'],
        takesNoNewPatients: true,
      },
      { id: 'lea-sutter', name: 'Dr. med. Lea Sutter', specialties: ['1003'], booking: [] },
    ],
  },
  {
    id: 'studio-nassa',
    name: 'Studio medico Nassa',
    street: 'Via Nassa 12',
    zipcode: '6900',
    doctors: [
      {
        id: 'marco-bianchi',
        name: 'Dr. med. Marco Bianchi',
        specialties: ['1051'],
        booking: ['GOSCHEDULE'],
      },
      {
        id: 'elena-ferrari',
        name: 'Dr. med. Elena Ferrari',
        specialties: ['1007'],
        booking: ['MEDICOSEARCH', 'GOSCHEDULE'],
      },
      {
        id: 'paolo-conti',
        name: 'Dr. med. Paolo Conti',
        specialties: ['1025'],
        booking: ['MEDICOSEARCH', 'GOSCHEDULE', 'ONEDOC'],
      },
    ],
  },
  {
    // Five at one address.
    id: 'aerztehaus-bern',
    name: 'Ärztehaus Bern',
    street: 'Spitalgasse 9',
    zipcode: '3000',
    takesMessages: true,
    doctors: [
      { id: 'ursina-caduff', name: 'Dr. med. Ursina Caduff', specialties: ['1051'], connects: {} },
      {
        id: 'thomas-widmer',
        name: 'Dr. med. Thomas Widmer',
        specialties: ['1015'],
        connects: { answer: 'NO' },
      },
      {
        id: 'nadia-gerber',
        name: 'Dr. med. Nadia Gerber',
        specialties: ['1017'],
        connects: { answer: 'NEVER' },
      },
      {
        id: 'urs-zaugg',
        name: 'Dr. med. Urs Zaugg',
        specialties: ['1018'],
        connects: { onlyQuadrix: true },
      },
      {
        id: 'sophie-lambert',
        name: 'Dr. med. Sophie Lambert',
        specialties: ['1014'],
        connects: { onlySends: true },
      },
    ],
  },
  {
    id: 'praxis-altstadt',
    name: 'Praxis Altstadt',
    street: 'Rheingasse 31',
    zipcode: '4051',
    doctors: [
      { id: 'hans-burri', name: 'Dr. med. Hans Burri', specialties: ['1051'], isGone: true },
      { id: 'mirjam-vogt', name: 'Dr. med. Mirjam Vogt', specialties: [] },
    ],
  },
  {
    id: 'praxis-lindenhof',
    name: 'Praxis Lindenhof',
    street: 'Lindenstrasse 2',
    zipcode: '9000',
    isGone: true,
    doctors: [],
  },
  {
    id: 'spital-thun',
    name: 'Spital Thun',
    street: 'Krankenhausstrasse 12',
    zipcode: '3600',
    code: '22232009',
    doctors: [],
  },
  {
    id: 'gesundheitsnetz',
    name: 'Gesundheitsnetz Region Olten',
    street: 'Ringstrasse 4',
    zipcode: '4600',
    isOfUnknownType: true,
    doctors: [],
  },
  {
    id: 'mobile-praxis',
    name: 'Mobile Praxis',
    doctors: [{ id: 'ivo-lang', name: 'Dr. med. Ivo Lang', specialties: ['1040'] }],
  },
];
